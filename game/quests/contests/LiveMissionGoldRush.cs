namespace Skirmora.LiveMissions;

/// <summary>Who gathers the most heaps of gold? Each counts the same, because a heap's worth depends on the player's forge and potions.</summary>
/// <remarks>
/// Each player has their own heaps, so the peer that runs an army reports which ones it has found. The others believe it about heaps near the army,
/// whether or not these are still there in their own game, and about a few more.
/// </remarks>
public sealed class LiveMissionGoldRush(LiveMissionData data) : LiveMission(data)
{
    const int Leeway = 3;

    /// <summary>How many units farther from a heap other peers may see the army that takes it: their news is a little old.</summary>
    const float Nearby = 10;

    /// <summary>The contest's age when each heap was last found, by army and heap.</summary>
    readonly Dictionary<(int Army, int Heap), float> found = [];

    /// <summary>How many heaps each army is said to have found without being seen near them.</summary>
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

    /// <summary>Handles a player's claim that an army has found a heap.</summary>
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

    /// <summary>Whether the army hasn't found this heap yet, or found it long enough ago.</summary>
    bool IsBack(int armyId, int heapId) =>
        !found.TryGetValue((armyId, heapId), out var last) || Age > last + CollectableGold.MinRespawnTime - Multiplayer.Tolerance;

    static bool IsNear(SwarmGroupController army, int heapId) =>
        Heaps.Find(heap => heap.ID == heapId) is { Object.Position: var place }
        && (army.GetSwarms().Exists(swarm => Vector3.Distance(swarm.GetSwarmPosition(), place) < swarm.GetRadius() + Nearby)
            || army.GroupTerrorGoat is { } goat && Vector3.Distance(goat.Object.Position, place) < Nearby);
}
