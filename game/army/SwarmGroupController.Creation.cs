namespace Skirmora.SwarmLogic;

// How an army comes to be on every peer, and how it ends.
public sealed partial class SwarmGroupController
{
    /// <summary>Its first swarm is still to come, and to be protected.</summary>
    bool currentlySpawned;

    protected override void Created()
    {
        shared = Object.Get<NetworkView>()!.Shared;
        networkSwarmGroup = Object.Get<NetworkSwarmGroup>()!;
        AiVision = groupCenterGo.Add(new AiVision(this));
        Object.Children.Add(groupCenterGo);
        shared.Made += HandleOnMade;
        shared.MasterChanged += HandleOnMasterClientSwitched;
        Hear(SwarmController.OnSwarmCreated, HandleOnUnitCreated);
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
    }

    protected override void Activated() => Hear(SwarmsController.OnEnemyArmyCollision, HandleOnArmyCollision);

    protected override void Destroyed()
    {
        SwarmIndicatorController.Instance?.DisableSwarmInidicator(groupID);
        PlayerColors.FreeColorSlotId(UsedColorId);
        if (!isPlayerGroup)
        {
            LeaderboardController.Instance?.RemoveBot(GetPlayerName());
            Multiplayer.Client.Room.Objects.ReleaseId(groupID);
        }
        // Whoever has left the room has seen to the end of the match.
        if (IsMine() && Multiplayer.Client.Room.IsJoined)
            GameController.Instance?.CancelGame(forceCancel: true, skipWaitingTime: false);
        SwarmsController.Instance?.RemoveGroup(this);
    }

    void HandleOnMade()
    {
        var unitValues = UnitValues.Of(shared);
        (groupID, isPlayerGroup, HeroId) = (unitValues.OwnerID, unitValues.PlayerType == UnitValues.Player, unitValues.HeroID);
        AiStrength = (AiStrength)unitValues.AiDifficulty;
        initSwamUpgrades = FindUpgrades(unitValues);
        SwarmUpgrades = initSwamUpgrades.GetClone();
        currentlySpawned = true;
        SwarmsController.Instance?.AddGroup(this);
        UsedColorId = IsMine() ? PlayerColors.OwnColorId : PlayerColors.GetColorSlotId();
        if (!isPlayerGroup)
        {
            SetupSwarmForAi(isOfflinePlayerOverride: false);
            return;
        }
        playerName = shared.Owner?.Nick ?? "";
        UpdateGoPlayerName();
        GameController.Instance?.StartNewRound();
        if (IsMine())
            BecomeOwnArmy(Helpers.Vector2ToVector3(unitValues.SpawnPosition));
    }

    void BecomeOwnArmy(Vector3 spawnPosition)
    {
        Instance = this;
        SwarmsController.ReportPlayerArmy();
        if (TutorialController.IsInTutorial)
            CameraController.Instance?.FollowSwarm(this, isEnemy: false);
        else
            CameraController.Instance?.InitFollowSwarm(this, spawnPosition);
    }

    /// <summary>The factors that a player has published, or that belong to a bot's level.</summary>
    ArmyUpgradeEffect FindUpgrades(UnitValues unitValues)
    {
        if (isPlayerGroup)
            return ArmyUpgradeEffect.DeserializeFromHashtable(shared.Owner?.Properties.All ?? new Dictionary<string, Value>());
        var effects = UpgradeController.Instance?.GetArmyUpgradeEffectsMaxedToLevelForAi(unitValues.AiArmyUpgradeLevel) ?? new(basic: true);
        effects.Add(HeroSkillController.GetAvailableHeroUpgradeEffects(PrepareHero(unitValues.AiHeroUpgradeLevel), Enums.SkillType.Passive));
        return effects;
    }

    /// <summary>The bot's hero, with the skills of his level and not with those that the player at this machine has unlocked.</summary>
    Hero? PrepareHero(int level)
    {
        var hero = Player.Instance?.CurrentNation?.GetHeroByID(HeroId)?.Clone();
        hero?.UnlockHero(init: true, wasIAB: false);
        hero?.SetSkillsForAiLevel(level);
        hero?.UnlockHeroSkillForAi();
        return hero;
    }

    void HandleOnRoundFinished(RoomPlayer winner)
    {
        foreach (var swarm in swarms)
            swarm.SetSwarmToRoundFinished();
    }

    /// <summary>Takes in each swarm that is made for this army. One of them may begin on the battlefield.</summary>
    void HandleOnUnitCreated(SwarmController swarm, UnitValues unitValues)
    {
        if (unitValues.OwnerID != groupID)
            return;
        swarm.JoinArmy(this, unitValues);
        AddSwarmToGroupPool(swarm);
        if (unitValues.IsActive != 1 || LiveMissionController.Instance?.GetCurrentLiveMissionType() == LiveMissionType.LastManStanding)
            return;
        if (!IsOwner())
        {
            networkSwarmGroup.SendRequestOnGroupInit(Multiplayer.Client.LocalPlayer.Actor);
            return;
        }
        RemoveSwarmFromGroupPool(swarm);
        swarm.InitSwarm(unitValues);
        swarm.HasHero = true;
        if (currentlySpawned)
            swarm.SetInvincible(GetInvincibleTimeForRespawn());
        currentlySpawned = false;
        RequestOnGroupUpdateForNewPlayer(Everybody);
    }
}
