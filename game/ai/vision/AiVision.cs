namespace Skirmora;

/// <summary>Keeps track of the enemies around an army. If a bot leads the army, this also sends events to the bot's behaviour tree.</summary>
/// <remarks>Its object stays in the middle of the army, and has a volume that detects enemies.</remarks>
public sealed partial class AiVision(SwarmGroupController army) : Component, IContactBegin, IContactEnd
{
    public enum AiStatus
    {
        On,
        Off,
    }

    /// <summary>How many seconds pass until <see cref="IsAmbitious"/> is decided again.</summary>
    const float MoodTime = 20;

    readonly Volume sight = new() { Radius = AiVisionZones.VisibilityRanges.X };
    AiVisionZones zones;
    double nextMood;

    /// <summary>Whether a bot leads the army.</summary>
    public AiStatus Status { get; private set; } = AiStatus.Off;

    /// <summary>How well the bot plays.</summary>
    public BotDifficulty BotDifficulty
    {
        get;
        set
        {
            field = value;
            UpdateSharedVariables();
        }
    } = new();

    /// <summary>The behaviour tree that controls the bot.</summary>
    public BehaviorTree? MainAiBehaviorTree { get; set; }

    /// <summary>What the bot is doing.</summary>
    public AiStates AiState
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (!army.IsPlayerGroup())
                army.GetSwarms().ForEach(static swarm => swarm.UpdateBotNameLabel());
        }
    } = AiStates.Idle;

    /// <summary>
    /// Whether the bot is after prizes and enemies. Bots of medium strength or above always are; weaker ones sometimes only wander around for a while and
    /// collect soldiers.
    /// </summary>
    public bool IsAmbitious
    {
        get
        {
            if (Time.Now >= nextMood)
                (field, nextMood) = (Dice.Rules.Chance(2 * BotDifficulty.SkillSet.Smartness), Time.Now + MoodTime);
            return field;
        }
    }

    /// <summary>Whether the bot is walking around an obstacle.</summary>
    public bool IsDoingEvasiveMovement { get; set; }

    protected override void Created()
    {
        Object.Layer = BattleLayers.AiVision;
        Object.Add(sight);
        Hear(army.OnBorderCollisionDetected, OnBorderCollisionDetected);
        Hear(army.OnEnteredRangeAttackZone, OnEnteredRangeAttackZone);
        Hear(SwarmGroupController.OnSwarmGroupStrengthChanged, OnSwarmGroupStrengthChanged);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
        UpdateAiVisionZones();
    }

    /// <summary>Puts the bot in charge of the army.</summary>
    public void EnableAi()
    {
        if (Status == AiStatus.On)
            return;
        if (MainAiBehaviorTree == null)
        {
            Log.Warning($"Failed to enable Ai on '{army.Object.Name}', MainAiBehaviorTree is null!");
            return;
        }
        UpdateSharedVariables();
        MainAiBehaviorTree.IsEnabled = true;
        Status = AiStatus.On;
    }

    /// <summary>Stops the bot from leading the army.</summary>
    public void DisableAi()
    {
        if (Status == AiStatus.Off)
            return;
        MainAiBehaviorTree?.IsEnabled = false;
        IsDoingEvasiveMovement = false;
        Status = AiStatus.Off;
    }

    /// <summary>Passes the bot's reaction time to its behaviour tree.</summary>
    void UpdateSharedVariables()
    {
        var reactionTime = BotDifficulty.SkillSet.ReactionTimeMinMax;
        MainAiBehaviorTree?.Variable<float>("ReactionTimeMin").Value = reactionTime.X;
        MainAiBehaviorTree?.Variable<float>("ReactionTimeMax").Value = reactionTime.Y;
    }

    /// <summary>The properties of bots of this strength; null if the tuning values don't include them.</summary>
    public static BotDifficulty? GetBotDifficulty(AiStrength strength) =>
        Array.Find(Balancing.Instance.BotDifficulties, row => row.Strength == strength);

    /// <summary>Makes the bot harder or easier by one step.</summary>
    public void BalanceAiDifficulty(bool increase)
    {
        var strength = Player.GetAdjustedAiStrength(BotDifficulty.Strength, increase);
        if (strength == BotDifficulty.Strength)
            return;
        if (GetBotDifficulty(strength) == null)
        {
            Log.Debug($" ### AiDirector: Unable to change to BotDifficulty {strength}, not found! ###");
            return;
        }
        army.UpdateBotDifficulty(strength);
    }

    /// <summary>How far the army sees.</summary>
    public float GetVisibilityRange() => zones.VisibilityDistance;

    /// <summary>How near an enemy has to be to alert the bot.</summary>
    public float GetAlertDistance() => zones.AlertDistance;

    [Unused] public float GetDangerDistance() => zones.DangerDistance;
    [Unused] public float GetGroupRadius() => zones.SwarmRadius;
    public float GetAiVisualDistance(AiVisualDistance zone) => zones[zone];

    void UpdateAiVisionZones() => zones = AiVisionZones.Of(army.GetGroupStrength());

    void OnSwarmGroupStrengthChanged(int newGroupStrength, int groupId, bool isMine, bool isPlayerGroup)
    {
        if (groupId != army.GetGroupID())
            return;
        UpdateAiVisionZones();
        if (sight.Radius != zones.VisibilityDistance)
            sight.Radius = zones.VisibilityDistance;
    }

    // Events that are passed on to the behaviour tree.

    void HandleOnMatchCountdownEnded(bool afterRespawn) => MainAiBehaviorTree?.SendEvent("OnMatchCountdownEnded");

    void OnBorderCollisionDetected(Vector3 borderNormal) => MainAiBehaviorTree?.SendEvent("OnBorderCollision", borderNormal);

    void OnEnteredRangeAttackZone(Circle zone) => MainAiBehaviorTree?.SendEvent("OnEnteredRangeAttackZone", zone);

    public void OnObstacleCollision(SwarmController swarm, Obstacle obstacle) =>
        MainAiBehaviorTree?.SendEvent("OnObstacleCollision", swarm, obstacle);
}
