using PoolType = Skirmora.BoidPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>
/// A group of soldiers that walks, splits, merges and fights as one. The number of soldiers determines its strength, and thus its radius,
/// its speed and how many of them are drawn. Every peer has a copy, which moves by the same rules.
/// </summary>
/// <remarks>
/// An army has four swarms; those that aren't on the battlefield wait in its pool. Most of the work is done by the swarm's parts. Code that draws
/// the swarm only uses <see cref="IDrawnSwarm"/>.
/// </remarks>
public sealed partial class SwarmController : Component, IStep, IDrawnSwarm
{
    readonly SwarmCenter center;
    readonly SwarmCover cover;
    readonly SwarmPace pace;
    readonly SwarmReach reach;
    readonly SwarmMovement movement;
    readonly SwarmProtection protection;
    readonly SwarmHits hits;
    readonly SwarmSync sync;
    readonly SwarmHeadcount headcount;

    SharedObject shared = null!;
    int swarmID;
    int groupID;
    bool isControlSwarm;

    /// <summary>Whether half of the soldiers are splitting off at the moment.</summary>
    bool isSplitting;

    /// <param name="center">Holds the swarm's volumes, which turn and grow with it.</param>
    public SwarmController(SwarmDisplay display, SwarmCenter center, Glider glider)
    {
        (Display, this.center) = (display, center);
        (cover, protection) = (new(this), new(this));
        pace = new(this, cover);
        reach = new(pace);
        movement = new(this, pace, reach, center, glider);
        hits = new(this, pace, protection);
        sync = new(this, movement, reach, protection);
        headcount = new(this, sync);
    }

    /// <summary>The army; null until the swarm has joined one.</summary>
    public SwarmGroupController? ParentGroup { get; private set; }

    public SwarmDisplay Display { get; }

    /// <summary>The swarm's visible soldiers and their companions.</summary>
    public Troop Troop => Display.Troop;

    /// <summary>The player who runs the swarm; for a bot, the master.</summary>
    public RoomPlayer? Owner => shared.Owner;

    /// <summary>Whether this peer runs the swarm.</summary>
    public bool IsMine() => shared.IsMine;

    /// <summary>Whether this peer can't know where the swarm is.</summary>
    public bool IsLost => sync.IsLost && !IsMine();

    /// <summary>Whether the army is led by a player, not by a bot.</summary>
    public bool IsPlayerSwarm() => isControlSwarm;

    /// <summary>Whether the swarm belongs to the local player's army.</summary>
    public bool IsOwnPlayerSwarm => isControlSwarm && shared.IsMine;

    /// <summary>The id of the swarm's shared object.</summary>
    public int GetSwarmId() => swarmID;

    /// <summary>The id of the army.</summary>
    public int GetGroupId() => groupID;

    /// <summary>Whether the swarm is on the battlefield.</summary>
    public bool IsAlive() => ParentGroup?.IsAlive() == true && Object.IsActive;

    /// <summary>What the swarm is doing. When an army aims, all its swarms aim.</summary>
    public SwarmState CurrentSwarmState =>
        isSplitting ? SwarmState.Split
        : protection.State == SubSwarmState.GoldenGoat ? SwarmState.GoldenGoat
        : ParentGroup is { Aiming: not SwarmState.Normal } army ? army.Aiming
        : pace.IsDashing ? SwarmState.Split
        : SwarmState.Normal;

    public bool IsGoldenGoat => ParentGroup?.IsGoldenGoat == true;

    /// <summary>Whether the army's hero walks in this swarm.</summary>
    public bool HasHero
    {
        get;
        set
        {
            field = value;
            Troop.ShowHero();
        }
    }

    /// <summary>Enemies that the swarm is touching or has just touched. Those that are at least as large push it away.</summary>
    public List<SwarmController> StayAwayFromThisSwarms { get; } = [];

    /// <summary>Whether the swarm lost its last fight only because it was struck from behind.</summary>
    public bool WasStruckFromBehind { get; internal set; }

    /// <summary>The swarm's attack, defence and speed, in per cent.</summary>
    public ArmyUpgradeEffect SwarmUpgrades { get; } = new(basic: true);

    float IDrawnSwarm.FacingAngle => center.Object.LocalAngle;
    Color IDrawnSwarm.ArmyColor => PlayerColors.BrightColors[ParentGroup!.UsedColorId];
    Figure IDrawnSwarm.SoldierFigure => ParentGroup!.SoldierFigure;
    PoolType? IDrawnSwarm.HeroKind => ParentGroup?.HeroKind;
    bool IDrawnSwarm.CanSplit => ParentGroup!.GetActiveSkill(ActiveSkillType.Split) != null;
    int IDrawnSwarm.ExpectedBoidCount => sync.ExpectedCount;
    bool IDrawnSwarm.MaySplit => ParentGroup!.Object.Get<ActiveSkills.ActiveSkillSplit>()?.IsSwarmBigEnoughToBeSplitted() == true;
    bool IDrawnSwarm.IsShining => protection.State == SubSwarmState.PowerStar;
    float IDrawnSwarm.StarTimeLeft => protection.StarTimeLeft;
    float IDrawnSwarm.ShieldTimeLeft => protection.ShieldTimeLeft;
    FXPool.PoolType? IDrawnSwarm.HeroAura => IsGoldenGoat ? null : (ParentGroup!.HeroSkill as InstantHeroSkill)?.GetAura(this);
    bool IDrawnSwarm.IsMagnetic => ParentGroup!.CurrentPowerUpManager.MagnetTimeLeft > 0;
    bool IDrawnSwarm.IsReadyFor(ActiveSkillType skill) =>
        ParentGroup!.GetActiveSkill(skill)?.CanUseSkill() == true
        // In a contest that lends everybody arrows, the player's own cards can't be used.
        && !ContestRules.Now.LendsArrows;
    int IDrawnSwarm.StarsOf(ActiveSkillType skill) => IsGoldenGoat ? 0 : ParentGroup!.GetActiveSkill(skill)?.GetActiveSkillData().Stars ?? 0;

    Color? IDrawnSwarm.PotionColor => IsGoldenGoat ? null : ParentGroup!.PotionColor;

    bool IDrawnSwarm.HasCompanion(PoolType kind) => kind switch
    {
        PoolType.Goat => ParentGroup!.HasGoat,
        PoolType.Dragon => ParentGroup!.HasDragon,
        PoolType.Ballista => ParentGroup!.HasBallista,
        PoolType.Catapult => ParentGroup!.HasCatapult,
        _ => false,
    };

    protected override void Created()
    {
        shared = Object.Get<NetworkView>()!.Shared;
        shared.Made += HandleOnMade;
        shared.Stream(sync.WriteStream, sync.ReadStream);
        Hear(Multiplayer.OnCaughtUp, () => sync.IsLost = true);
    }

    void HandleOnMade()
    {
        var unitValues = UnitValues.Of(shared);
        (swarmID, groupID) = (shared.Id, unitValues.OwnerID);
        Object.Name = $"Swarm {groupID}_{swarmID}";
        movement.IsStanding = true;
        sync.IsLost = Multiplayer.Client.Time > shared.MadeAt + Multiplayer.Tolerance;
        OnSwarmCreated.Raise(this, unitValues);
    }

    protected override void Destroyed()
    {
        ParentGroup?.Forget(this);
        SwarmsController.Instance?.RemoveDestroyedSwarmFromStayAwayList(this);
        OnSwarmDestroyed.Raise(swarmID, movement.Position);
    }

    /// <summary>Assigns the swarm to an army.</summary>
    public void JoinArmy(SwarmGroupController army, UnitValues unitValues)
    {
        ParentGroup = army;
        isControlSwarm = army.IsPlayerGroup();
        Object.SetParent(army.Object, keepWorldPlace: false);
        movement.PlaceAt(Helpers.Vector2ToVector3(unitValues.SpawnPosition));
    }

    /// <summary>Enters the battlefield with these initial values.</summary>
    public void InitSwarm(UnitValues unitValues)
    {
        BeginAnew(Helpers.Vector2ToVector3(unitValues.SpawnPosition), Helpers.Vector2ToVector3(unitValues.SwarmDirection));
        movement.IsStanding = unitValues.SwarmState != (byte)SwarmState.Split;
        protection.ShieldCount = unitValues.ShieldCount;
        BoidCount = unitValues.BoidCount;
        Display.ForgetLosses();
    }

    /// <summary>Enters the battlefield in the state that the master has sent, at the place that the owner last sent.</summary>
    public void InitPackage(SwarmPackage swarmPackage, Vector2 targetPoint)
    {
        BeginAnew(reach.ToldPlace, SwarmDirection);
        sync.Take(swarmPackage);
        movement.IsStanding = swarmPackage.SwarmAtTarget;
        if (SwarmAtTarget)
            StopSpeedUp();
        else
            MoveToPoint(Helpers.Vector2ToVector3(targetPoint));
    }

    void BeginAnew(Vector3 place, Vector3 direction)
    {
        HasHero = false;
        movement.BeginAt(place);
        sync.Reset();
        protection.Reset();
        protection.ShineFor(ParentGroup!.CurrentPowerUpManager.StarTimeLeft);
        cover.Reset();
        UpdateBotNameLabel();
        ActivateSwarm(direction);
    }

    /// <summary>Makes the swarm active, facing in a direction.</summary>
    public void ActivateSwarm(Vector3 direction)
    {
        (movement.Direction, movement.IsAllowed) = (direction, true);
        ChangeFormation(SwarmFormation.Circle);
        if (IsOwnPlayerSwarm)
            OnSwarmIsSpawned.Raise();
    }

    /// <summary>Takes the swarm off the battlefield; its army keeps it for later.</summary>
    public void DeactivateSwarm()
    {
        Display.End();
        StopAll();
        StayAwayFromThisSwarms.Clear();
        OnSwarmDestroyed.Raise(swarmID, movement.Position);
    }

    /// <summary>Stops the swarm and hides its label at the end of the round.</summary>
    public void SetSwarmToRoundFinished()
    {
        HideSwarmUI(true);
        CanMoveSwarm = false;
    }

    void IStep.Step()
    {
        if (ParentGroup == null)
            return;
        movement.Step();
        Display.Follow();
        protection.Step();
        cover.Look();
    }

    /// <summary>Gives half of the soldiers to a new swarm, and dashes away from it.</summary>
    /// <param name="shockWaveScale">How far the shock wave reaches ahead of the swarm, in units. It slows down enemies.</param>
    public void HandleSwarmSplit(int shockWaveScale)
    {
        if (ParentGroup is not { HasSpareSwarm: true } army)
            return;
        // Set this before the count, so that the lower level isn't shown as a loss. Dash only afterwards, because the length of a dash depends on the
        // level.
        isSplitting = true;
        var leaving = (BoidCount + 1) / 2;
        BoidCount -= leaving;
        isSplitting = false;
        movement.DashApart();
        var born = army.AddSwarm(new()
        {
            OwnerID = groupID,
            BoidCount = (ushort)leaving,
            SwarmState = (byte)SwarmState.Split,
            SpawnPosition = Helpers.Vector3ToVector2(movement.Position),
            SwarmDirection = Helpers.Vector3ToVector2(movement.Direction),
            PlayerType = isControlSwarm ? UnitValues.Player : UnitValues.Bot,
            ShieldCount = (byte)ShieldCount,
        });
        born?.Display.StepOutOf(Display);
        born?.protection.ShareShieldOf(protection);
        Display.FX.SetShockWaveFx(shockWaveScale);
        OnSwarmSplit.Raise(this, shockWaveScale);
    }

    /// <summary>Replaces all the swarm's soldiers with the golden goat, or the goat with soldiers.</summary>
    public void SetGoldenGoat(bool isGoldenGoat)
    {
        CurrentSubSwarmState = isGoldenGoat ? SubSwarmState.GoldenGoat : SubSwarmState.Normal;
        Troop.Release();
        Troop.Show();
    }

    /// <summary>Updates the swarm's upgrades and size. The parameter doesn't matter, because the circle is the only formation.</summary>
    public void ChangeFormation(SwarmFormation formation)
    {
        UpdateArmyUpgrades(ParentGroup!.GetSwarmUpgrades());
        MoveBoidsIntoFormation();
    }

    /// <summary>Resizes the swarm's volumes and visible parts to match its strength.</summary>
    internal void MoveBoidsIntoFormation()
    {
        center.UpdateColliderSize(GetRadius());
        center.TurnTo(SwarmDirection, BoidCount);
        Display.ShowSize();
    }

    /// <summary>Calculates the swarm's attack, defence and speed from the army's upgrades and the bonus for the formation.</summary>
    public void UpdateArmyUpgrades(ArmyUpgradeEffect armyUpgrades)
    {
        var tuning = Balancing.Instance;
        SwarmUpgrades.Attack = tuning.FormationBonusAttackCircle * armyUpgrades.Attack;
        SwarmUpgrades.Defense = tuning.FormationBonusDefenseCircle * armyUpgrades.Defense;
        SwarmUpgrades.Speed = tuning.FormationBonusSpeedCircle * armyUpgrades.Speed;
    }

    /// <summary>Shows the owner's name, except above the player's own swarms.</summary>
    public void UpdateBotNameLabel() => Display.ShowName(IsOwnPlayerSwarm ? "" : OwnerName);

    /// <summary>The owner's name. For developers, it includes what a bot is doing.</summary>
    string OwnerName => ParentGroup switch
    {
        null => "",
        var army when isControlSwarm || !DebugController.IsDebugBuild || !Balancing.Instance.ShowAiStrategyInEditor => army.GetPlayerName(),
        { AiVision.Status: AiVision.AiStatus.On } army => $"{army.GetPlayerName()} [{army.AiVision.AiState}]",
        var army => $"{army.GetPlayerName()} [Bot]",
    };
}
