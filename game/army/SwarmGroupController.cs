namespace Skirmora.SwarmLogic;

/// <summary>
/// The army of a player or a bot: up to four swarms on the battlefield, the others in its pool. Every peer holds a copy. A player's army
/// is run by that player, a bot's by the room's master.
/// </summary>
/// <remarks>Each subject is a class of its own that the army holds: its skills, its points, how it dies and comes back.</remarks>
public sealed partial class SwarmGroupController : Component, IStep, IFrame
{
    readonly ArmySwarms swarms = new();
    readonly ArmyPotion potion;
    readonly ArmyStrength strength;
    readonly ArmyMovement movement;
    readonly ArmyFactors factors;
    readonly ArmySkills skills;
    readonly ArmyEmoji emoji;
    readonly ArmyBot bot;
    readonly ArmyGoldenGoat goldenGoat;
    readonly ArmyRespawn respawn;
    readonly ArmyDeath death;
    readonly ArmySync sync;

    SharedObject shared = null!;
    int groupID;
    bool isPlayerGroup;
    string playerName = "";

    /// <summary>Its first swarm is still to come, and to be protected.</summary>
    bool currentlySpawned;

    public SwarmGroupController()
    {
        strength = new(this);
        movement = new(this);
        factors = new(this);
        potion = new(this, factors);
        skills = new(this);
        Points = new(this);
        emoji = new(this);
        bot = new(this);
        goldenGoat = new(this, swarms, skills);
        respawn = new(this, swarms, bot);
        death = new(this, swarms, respawn);
        sync = new(this, swarms, movement, potion);
        CurrentPowerUpManager = new(this);
    }

    /// <summary>The army that the player at this machine leads.</summary>
    public static SwarmGroupController? Instance { get => field.OrNone(); private set; }

    /// <summary>What the army tells its copies on the other peers.</summary>
    public NetworkSwarmGroup Network { get; private set; } = null!;

    /// <summary>The army's eyes, and what a bot needs to lead it.</summary>
    public AiVision AiVision { get; private set; } = null!;

    public ArmyPoints Points { get; }

    /// <summary>The number of the army's player, or the id that the master reserved for a bot.</summary>
    public int GetGroupID() => groupID;

    /// <summary>Whether a player leads the army, not a bot.</summary>
    public bool IsPlayerGroup() => isPlayerGroup;

    /// <summary>The player who runs the army; for a bot's army, the master.</summary>
    public RoomPlayer? Owner => shared.Owner;

    /// <summary>This peer runs the army.</summary>
    public bool IsOwner() => shared.IsMine;

    /// <summary>Whether the player at this machine leads the army.</summary>
    public bool IsMine() => isPlayerGroup && shared.IsMine;

    /// <summary>The name of the player or bot who leads the army.</summary>
    public string GetPlayerName() => playerName != "" ? playerName : bot.Name;

    /// <summary>The index of the army's colour. Each peer gives out its own colours.</summary>
    public int UsedColorId { get; private set; }
    public Color GroupColor => PlayerColors.Colors[UsedColorId];

    /// <summary>Its soldiers in the army's colour.</summary>
    public Figure SoldierFigure => field ??= PlayerColors.SoldierOf(UsedColorId);

    /// <summary>The hero's id, 0 for none.</summary>
    public int HeroId { get; private set; }

    /// <summary>The hero as he is drawn.</summary>
    public BoidPool.PoolType? HeroKind => (Hero.HeroIds)HeroId switch
    {
        Hero.HeroIds.Vikings_Nurgrim => BoidPool.PoolType.Hero1,
        Hero.HeroIds.Vikings_Mjolnar => BoidPool.PoolType.Hero2,
        Hero.HeroIds.Vikings_Bjoern => BoidPool.PoolType.Hero3,
        Hero.HeroIds.Vikings_Voodoo => BoidPool.PoolType.Hero5,
        Hero.HeroIds.Vikings_Teleporter => BoidPool.PoolType.Hero4,
        Hero.HeroIds.Vikings_TerrorGoat => BoidPool.PoolType.Hero6,
        _ => null,
    };

    // Machines and beasts that go with each swarm. One potion brings them all. The goat carries a second power-up.
    public bool HasGoat { get => field || potion.HasAllUpgrades; set; }
    public bool HasDragon => potion.HasAllUpgrades || skills.Find(ActiveSkillType.Dragon) != null;
    public bool HasBallista => potion.HasAllUpgrades || ArrowStars is 1 or 3;
    public bool HasCatapult => potion.HasAllUpgrades || ArrowStars is 2 or 3;

    /// <summary>The more stars, the greater the engines: ballistas, catapults, both.</summary>
    int ArrowStars => skills.Find(ActiveSkillType.RangeAttack)?.GetActiveSkillData().Stars ?? 0;

    protected override void Created()
    {
        shared = Object.Get<NetworkView>()!.Shared;
        Network = Object.Get<NetworkSwarmGroup>()!;
        AiVision = movement.Center.Add(new AiVision(this));
        Object.Children.Add(movement.Center);
        shared.Made += HandleOnMade;
        shared.MasterChanged += HandleOnMasterClientSwitched;
        skills.Receive(shared);
        emoji.Receive(shared);
        Hear(SwarmController.OnSwarmCreated, HandleOnUnitCreated);
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
        Hear(SkillCardController.OnSkillCardBroken, skills.HandleOnSkillCardBroken);
        Hear(BuffController.OnCooldownIsUsed, skills.HandleOnCooldownIsUsed);
        Hear(Multiplayer.OnCaughtUp, sync.Ask);
        Hear(Multiplayer.OnMasterChanged, _ => sync.AskAgain());
        Hear(LiveMissionController.OnLiveMissionStarted, contest => skills.Update(contest.LiveMissionType));
        Hear(LiveMissionController.OnLiveMissionFinished, (winnerName, winnerId) => skills.Update(LiveMissionType.None));
    }

    protected override void Activated() => Hear(SwarmsController.OnEnemyArmyCollision, bot.HandleOnArmyCollision);

    /// <summary>Nobody aims while away.</summary>
    protected override void AppPaused()
    {
        if (IsOwner())
            skills.SendStopAiming();
    }

    protected override void Destroyed()
    {
        SwarmIndicatorController.Instance?.DisableSwarmInidicator(groupID);
        PlayerColors.FreeColorSlotId(UsedColorId);
        if (!isPlayerGroup)
        {
            LeaderboardController.Instance?.RemoveBot(GetPlayerName());
            Multiplayer.Client.Room.Objects.ReleaseId(groupID);
        }
        // A player who has left the room has already ended the match.
        if (IsMine() && Multiplayer.Client.Room.IsJoined)
            GameController.Instance?.CancelGame(forceCancel: true, skipWaitingTime: false);
        SwarmsController.Instance?.RemoveGroup(this);
    }

    void IStep.Step()
    {
        movement.Report();
        death.Step();
        sync.SendDue();
    }

    void IFrame.Frame() => TimeController.Instance?.ReportPlaytime(Time.Delta, isPlayerGroup);

    void HandleOnMade()
    {
        var unitValues = UnitValues.Of(shared);
        (groupID, isPlayerGroup, HeroId) = (unitValues.OwnerID, unitValues.PlayerType == UnitValues.Player, unitValues.HeroID);
        bot.Strength = (AiStrength)unitValues.AiDifficulty;
        factors.Begin(unitValues);
        HasGoat = isPlayerGroup
            ? Owner?.Properties.Get(NetworkController.GoatKey, false) == true
            : UpgradeController.Instance?.HasGoatUpgradeForAi(unitValues.AiArmyUpgradeLevel) == true;
        skills.Begin(unitValues.SkillIds);
        skills.BeginHero(HeroId, unitValues.HeroSkillId);
        currentlySpawned = true;
        SwarmsController.Instance?.AddGroup(this);
        UsedColorId = IsMine() ? PlayerColors.OwnColorId : PlayerColors.GetColorSlotId();
        if (!isPlayerGroup)
        {
            bot.TakeOver(isInPlaceOfPlayer: false);
            return;
        }
        playerName = Owner?.Nick ?? "";
        UpdateGoPlayerName();
        if (IsMine())
            BecomeOwnArmy(Helpers.Vector2ToVector3(unitValues.SpawnPosition));
    }

    void BecomeOwnArmy(Vector3 spawnPosition)
    {
        Instance = this;
        GameController.Instance?.StartNewRound();
        SwarmsController.ReportPlayerArmy();
        // A script that guides the player through the battle also moves the camera.
        if (MatchRules.Now.IsWholeRound)
            CameraController.Instance?.InitFollowSwarm(this, spawnPosition);
        else
            CameraController.Instance?.FollowSwarm(this, isEnemy: false);
    }

    /// <summary>Names the army after whoever leads it.</summary>
    public void UpdateGoPlayerName()
    {
        foreach (var swarm in swarms.Active)
            swarm.UpdateBotNameLabel();
        Object.Name = $"Player({groupID}) '{GetPlayerName()}'{(bot.IsInPlaceOfPlayer ? " - Offline" : "")}"
            + $" [{(isPlayerGroup ? "Human" : $"{AiStrength} Bot")}]";
    }

    /// <summary>Takes in each swarm that is made for this army. One of them may begin on the battlefield.</summary>
    void HandleOnUnitCreated(SwarmController swarm, UnitValues unitValues)
    {
        if (unitValues.OwnerID != groupID)
            return;
        swarm.JoinArmy(this, unitValues);
        swarms.Take(swarm);
        if (unitValues.IsActive != 1 || ContestRules.Now.MustWaitAfterDeath)
            return;
        if (!IsOwner())
        {
            sync.Ask();
            return;
        }
        swarms.Deploy(swarm, unitValues, hasHero: true);
        if (currentlySpawned)
            swarm.SetInvincible(GetInvincibleTimeForRespawn());
        currentlySpawned = false;
        RequestOnGroupUpdateForNewPlayer(ArmySync.Everybody);
    }

    /// <summary>The army is dead.</summary>
    public void RequestDestroyOnMerge(int winnerId, Vector3 lastSwarmPositon, HitByType hitByType, bool isLastManStandingRespawnKill)
    {
        // A peer that was cut off may have seen the army fall earlier, and then been told again what it had.
        if (!isLastManStandingRespawnKill && (death.CanDie || !IsAlive()))
        {
            potion.WearOff();
            CurrentPowerUpManager.ResetPowerUp();
        }
        if (!isLastManStandingRespawnKill && death.CanDie)
        {
            skills.StopAiming();
            death.Die(winnerId, lastSwarmPositon, hitByType);
        }
        if (IsOwner())
            SwarmIndicatorController.Instance?.RemoveSwarmInidicator(groupID);
    }

    /// <summary>The army starts over, as one small swarm.</summary>
    public void RequestRespawn(Vector2 pos, byte legions, byte heroID, bool isBot)
    {
        sync.NoteAct();
        HeroId = heroID;
        goldenGoat.Forget();
        skills.Reset();
        death.Forget();
        CurrentPowerUpManager.ForgetLost();
        respawn.Begin(pos, legions);
        if (IsMine())
            BuffController.Instance?.UseSelectedPotion();
        else if (!isPlayerGroup && IsOwner())
            bot.DrinkPerhaps();
    }

    /// <summary>A bot takes over the army of a player.</summary>
    public void BecomeAiDriven()
    {
        skills.StopAiming();
        if (!Multiplayer.Client.Room.IsMaster)
            return;
        isPlayerGroup = false;
        bot.TakeOver(isInPlaceOfPlayer: true);
    }

    void HandleOnRoundFinished(RoomPlayer winner)
    {
        skills.StopAiming();
        swarms.Active.ForEach(static swarm => swarm.SetSwarmToRoundFinished());
    }

    /// <summary>The room has a new master, to whom the bots now belong.</summary>
    void HandleOnMasterClientSwitched(RoomPlayer newMasterClient)
    {
        sync.IsDue = true;
        if (isPlayerGroup)
            return;
        if (!IsOwner())
        {
            AiVision.DisableAi();
            return;
        }
        bot.TakeOver(isInPlaceOfPlayer: false);
        // The old master may have left while this bot waited to come back.
        if (!IsAlive())
            respawn.AwaitBot();
    }
}
