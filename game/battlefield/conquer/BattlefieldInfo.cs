namespace Skirmora.ConquerObjects;

/// <summary>Lists the prizes and gold heaps on the battlefield, and helps bots to choose one.</summary>
public sealed class BattlefieldInfo : Component
{
    /// <summary>The longest time, in seconds, that a bot waits for something to become available again.</summary>
    const float Patience = 10;

    public static BattlefieldInfo? Instance { get => field.OrNone(); private set; }

    // Prizes add themselves, and remove themselves when they leave the battlefield.
    public List<ConquerObject> Prizes { get; } = [];
    public List<CollectableGold> GoldHeaps { get; } = [];

    public IReadOnlyList<MercenaryCamp> MercenaryCamps => [.. Prizes.OfType<MercenaryCamp>()];
    [Unused] public IReadOnlyList<PowerUp> PowerUps => [.. Prizes.OfType<PowerUp>()];

    readonly HashSet<int> conquerors = [];

    protected override void Created()
    {
        Instance = this;
        Hear(ConquerObject.OnObjectSuccessfulConquered, HandleOnObjectSuccessfulConquered);
        Hear(LiveMissionController.OnLiveMissionStarted, HandleOnLiveMissionStarted);
        Hear(LiveMissionController.OnLiveMissionFinished, HandleOnLiveMissionFinished);
    }

    void HandleOnObjectSuccessfulConquered(int army, ConquerObject.Type type, Vector3 place, int viewId) => conquerors.Add(army);

    /// <summary>Whether an army has won anything in this battle.</summary>
    public bool HasConquered(int army) => conquerors.Contains(army);

    void HandleOnLiveMissionStarted(LiveMissionData liveMissionData)
    {
        var areOpen = ContestRules.Of(liveMissionData.LiveMissionType).OpensCamps;
        ShowCamps(areOpen);
        if (areOpen)
            ResetMercenaryCampCooldowns();
    }

    void HandleOnLiveMissionFinished(string winner, int winnerId) => ShowCamps(false);

    void ShowCamps(bool areShown)
    {
        foreach (var camp in MercenaryCamps)
            camp.SetIndicatorActivity(areShown);
    }

    void ResetMercenaryCampCooldowns()
    {
        foreach (var camp in MercenaryCamps)
            camp.Reset();
    }

    /// <summary>
    /// The nearest prize of these kinds that is worth going to; always null if the army is the golden goat. A prize that has vanished is left out,
    /// even if it will soon return.
    /// </summary>
    public ConquerObject? GetClosest(Vector3 place, SwarmGroupController? army, params ReadOnlySpan<ConquerType> types)
    {
        if (army is { IsGoldenGoat: true })
            return null;
        var (closest, shortest) = ((ConquerObject?)null, float.PositiveInfinity);
        foreach (var item in Prizes)
        {
            var distance = Vector3.DistanceSquared(item.Object.Position, place);
            if (!types.Contains(item.ObjectType) || distance >= shortest || IsConquerObjectOccupied(item, army)
                || item is VanishingObject { ConquerState: ConquerState.CoolDown })
                continue;
            (closest, shortest) = (item, distance);
        }
        return closest;
    }

    /// <summary>Whether an army should go elsewhere, because it can't win the prize or would have to wait too long.</summary>
    public static bool IsConquerObjectOccupied(ConquerObject? conquerObject, SwarmGroupController? mySwarmGroupController) =>
        conquerObject switch
        {
            null => true,
            _ when mySwarmGroupController != null && conquerObject.IsTouchedInVainBy(mySwarmGroupController) => true,
            { ConquerState: ConquerState.Open } => false,
            { ConquerState: ConquerState.CoolDown } when conquerObject.GetTimeLeftInCooldown() >= Patience => true,
            { ConquerState: ConquerState.CoolDown } => mySwarmGroupController != null && IsHeldByStronger(conquerObject, mySwarmGroupController),
            _ => mySwarmGroupController == null
                || conquerObject.GetCurrentOwnerId() != mySwarmGroupController.GetGroupID() && IsHeldByStronger(conquerObject, mySwarmGroupController),
        };

    static bool IsHeldByStronger(ConquerObject conquerObject, SwarmGroupController army) =>
        conquerObject.GetBiggestSwarmInZone() is { } strongest && army.AiVision.IsEnemySwarmDangerous(strongest, onlyStrength: true);
}
