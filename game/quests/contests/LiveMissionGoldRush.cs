namespace Skirmora.LiveMissions;

/// <summary>Who gathers most heaps of gold? Each counts alike, as what somebody's heap is worth depends on the own forge and potions.</summary>
/// <remarks>
/// Each player has heaps of his own, so who runs an army tells which it has found. The others believe it of a heap to which the army is near,
/// whether or not it still lies there for them, and of a few more.
/// </remarks>
public sealed class LiveMissionGoldRush(LiveMissionData data) : LiveMission(data)
{
    const int Leeway = 3;

    /// <summary>So many units farther from a heap another peer may see an army that takes it: its news are a little old.</summary>
    const float Nearby = 10;

    /// <summary>The ages of this contest at which the armies have found their heaps, by army and heap.</summary>
    readonly Dictionary<(int Army, int Heap), float> found = [];

    /// <summary>How many heaps each army is said to have found where nobody saw it.</summary>
    readonly Dictionary<int, int> unseen = [];

    protected override void Activated()
    {
        base.Activated();
        Hear(CollectableGold.OnPlayerPickedUpGold, HandleOnPlayerPickedUpGold);
    }

    static List<CollectableGold> Heaps => BattlefieldInfo.Instance?.GoldHeaps ?? [];

    void HandleOnPlayerPickedUpGold(int armyId, int gold, Vector3 place, bool isPlayerSwarm)
    {
        if (Find(armyId)?.IsOwner() != true)
            return;
        foreach (var heap in Heaps)
            if (heap.Object.Position == place)
                LiveMissionController.Instance?.SendOnLiveMissionPlayerPickupEvent(armyId, heap.ID);
    }

    /// <summary>Somebody says that an army has found a heap.</summary>
    public void Count(RoomPlayer sender, int armyId, int heapId)
    {
        if (Find(armyId) is not { } army || army.Owner != sender || !IsBack(armyId, heapId))
            return;
        if (!IsNear(army, heapId) && !IsBelievedUnseen(armyId))
            return;
        found[(armyId, heapId)] = Age;
        CountFor(armyId);
    }

    bool IsBelievedUnseen(int armyId)
    {
        unseen[armyId] = unseen.GetValueOrDefault(armyId) + 1;
        return unseen[armyId] <= Leeway;
    }

    /// <summary>The army hasn't found this heap yet, or long enough ago.</summary>
    bool IsBack(int armyId, int heapId) =>
        !found.TryGetValue((armyId, heapId), out var last) || Age > last + CollectableGold.MinRespawnTime - Multiplayer.Tolerance;

    static bool IsNear(SwarmGroupController army, int heapId) =>
        Heaps.Find(heap => heap.ID == heapId) is { Object.Position: var place }
        && (army.GetSwarms().Exists(swarm => Vector3.Distance(swarm.GetSwarmPosition(), place) < swarm.GetRadius() + Nearby)
            || army.GroupTerrorGoat is { } goat && Vector3.Distance(goat.Object.Position, place) < Nearby);
}
