namespace Skirmora.SwarmLogic;

/// <summary>
/// The army of a player or a bot. It has four swarms, on the battlefield or in its pool. Every peer holds a copy. A player's army is run by that
/// player, a bot's by the room's master.
/// </summary>
/// <remarks>Most of the work is done by its parts, such as <see cref="ArmySkills"/>, <see cref="ArmyPoints"/> and <see cref="ArmyDeath"/>.</remarks>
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

    /// <summary>Whether the army is new: its first swarm hasn't arrived yet, and will be invincible for a while.</summary>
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

    /// <summary>The local player's army.</summary>
    public static SwarmGroupController? Instance { get => field.OrNone(); private set; }

    /// <summary>Sends messages to the army's copies on the other peers.</summary>
    public NetworkSwarmGroup Network { get; private set; } = null!;

    /// <summary>Keeps track of the enemies around the army, and tells its bot about them.</summary>
    public AiVision AiVision { get; private set; } = null!;

    public ArmyPoints Points { get; }

    /// <summary>The army's id: the player's number, or an id that the master reserved for the bot.</summary>
    public int GetGroupID() => groupID;

    /// <summary>Whether a player, not a bot, leads the army.</summary>
    public bool IsPlayerGroup() => isPlayerGroup;

    /// <summary>The player who runs the army; for a bot's army, the master.</summary>
    public RoomPlayer? Owner => shared.Owner;

    /// <summary>Whether this peer runs the army.</summary>
    public bool IsOwner() => shared.IsMine;

    /// <summary>Whether this is the local player's army.</summary>
    public bool IsMine() => isPlayerGroup && shared.IsMine;

    /// <summary>The name of the player or bot who leads the army.</summary>
    public string GetPlayerName() => playerName != "" ? playerName : bot.Name;

    /// <summary>The index of the army's colour. Each peer assigns colours by itself.</summary>
    public int UsedColorId { get; private set; }
    public Color GroupColor => PlayerColors.Colors[UsedColorId];

    /// <summary>The picture of a soldier in the army's colour.</summary>
    public Figure SoldierFigure => field ??= PlayerColors.SoldierOf(UsedColorId);

    /// <summary>The hero's id; 0 for none.</summary>
    public int HeroId { get; private set; }

    /// <summary>The kind of unit to draw for the hero; null if there is no hero.</summary>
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

    // The units that accompany each swarm. One potion gives the army all of them. An army with a goat gets two power-ups at once.
    public bool HasGoat { get => field || potion.HasAllUpgrades; set; }
    public bool HasDragon => potion.HasAllUpgrades || skills.Find(ActiveSkillType.Dragon) != null;
    public bool HasBallista => potion.HasAllUpgrades || ArrowStars is 1 or 3;
    public bool HasCatapult => potion.HasAllUpgrades || ArrowStars is 2 or 3;

    /// <summary>The stars of the army's arrow card: 1 gives ballistas, 2 catapults, 3 both.</summary>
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

    /// <summary>Stops aiming when the machine goes to sleep or the app is put in the background.</summary>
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
        SwarmsController.Instance?.RemoveGroup(this);
    }

    void IStep.Step()
    {
        movement.Report();
        death.Step();
        respawn.Step();
        sync.SendDue();
    }

    void IFrame.Frame() => TimeController.Instance?.ReportPlaytime(Time.Delta, isPlayerGroup);

    void HandleOnMade()
    {
        var unitValues = UnitValues.Of(shared);
        (groupID, isPlayerGroup, HeroId) = (unitValues.OwnerID, unitValues.PlayerType == UnitValues.Player, unitValues.HeroID);
        bot.Begin((AiStrength)unitValues.AiDifficulty);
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
        // The camera jumps to the new army, except in the tutorial, where a script moves the camera.
        if (MatchRules.Now.IsWholeRound)
            CameraController.Instance?.InitFollowSwarm(this, spawnPosition);
        else
            CameraController.Instance?.FollowSwarm(this, isEnemy: false);
    }

    /// <summary>Updates the leader's name above the swarms and in the name of the army's object.</summary>
    public void UpdateGoPlayerName()
    {
        foreach (var swarm in swarms.Active)
            swarm.UpdateBotNameLabel();
        Object.Name = $"Player({groupID}) '{GetPlayerName()}'{(bot.IsInPlaceOfPlayer ? " - Offline" : "")}"
            + $" [{(isPlayerGroup ? "Human" : $"{AiStrength} Bot")}]";
    }

    /// <summary>Adds a new swarm to its army. The army's first swarm goes straight to the battlefield.</summary>
    void HandleOnUnitCreated(SwarmController swarm, UnitValues unitValues)
    {
        if (unitValues.OwnerID != groupID)
            return;
        swarm.JoinArmy(this, unitValues);
        swarms.Take(swarm);
        if (unitValues.IsActive != 1)
            return;
        if (ContestRules.Now.MustWaitAfterDeath)
        {
            respawn.Want();
            return;
        }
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

    /// <summary>Called on every peer when the army has died.</summary>
    public void RequestDestroyOnMerge(int winnerId, Vector3 lastSwarmPositon, HitByType hitByType, bool isLastManStandingRespawnKill)
    {
        // Done even if this peer has already handled the death: after a connection problem, the master may have restored the potion and power-ups.
        if (!isLastManStandingRespawnKill && (death.CanDie || !IsAlive()))
            LoseHelp();
        if (!isLastManStandingRespawnKill && death.CanDie)
        {
            skills.StopAiming();
            death.Die(winnerId, lastSwarmPositon, hitByType);
        }
        if (IsOwner())
            SwarmIndicatorController.Instance?.RemoveSwarmInidicator(groupID);
    }

    /// <summary>Ends the potion and all power-ups, because the army has died.</summary>
    void LoseHelp()
    {
        potion.WearOff();
        CurrentPowerUpManager.ResetPowerUp();
    }

    /// <summary>Respawns the army as one small swarm, on every peer.</summary>
    public void RequestRespawn(Vector2 pos, byte legions, byte heroID, bool isBot)
    {
        sync.NoteAct();
        HeroId = heroID;
        goldenGoat.Forget();
        skills.Reset();
        death.Forget();
        // This peer may not have heard of the death.
        LoseHelp();
        CurrentPowerUpManager.ForgetLost();
        respawn.Begin(pos, legions);
        movement.BeginAnew();
        if (IsMine())
            BuffController.Instance?.UseSelectedPotion();
        else if (!isPlayerGroup && IsOwner())
            bot.DrinkPerhaps();
    }

    /// <summary>Puts a bot in charge of a player's army.</summary>
    [Unused]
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

    /// <summary>Hands the bots over to the room's new master.</summary>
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
        // If the old master left while this bot was waiting to respawn, this peer has to respawn it.
        if (!IsAlive())
            respawn.AwaitBot();
    }
}
