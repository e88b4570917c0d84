namespace Skirmora.LiveMissions;

/// <summary>
/// Won by whoever gathers the most heaps of gold. All heaps count the same, because their value depends on the player's forge and potions.
/// </summary>
/// <remarks>
/// Each player has their own heaps, so the peer that runs an army reports which ones the army has found. The others accept this if they see the army near
/// the heap, and otherwise only a few times.
/// </remarks>
public sealed class LiveMissionGoldRush(LiveMissionData data) : LiveMission(data)
{
    const int Leeway = 3;

    /// <summary>Extra distance, in units, at which an army still counts as near a heap, because other peers see its position a little late.</summary>
    const float Nearby = 10;

    /// <summary>When each army last found each heap, in seconds since the contest began.</summary>
    readonly Dictionary<(int Army, int Heap), float> found = [];

    /// <summary>How many heaps each army has reportedly found without being seen near them.</summary>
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

    /// <summary>Whether the army can find this heap now: for the first time, or again, once a new heap may have appeared in its place.</summary>
    bool IsBack(int armyId, int heapId) =>
        !found.TryGetValue((armyId, heapId), out var last) || Age > last + CollectableGold.MinRespawnTime - Multiplayer.Tolerance;

    static bool IsNear(SwarmGroupController army, int heapId) =>
        Heaps.Find(heap => heap.ID == heapId) is { Object.Position: var place }
        && (army.GetSwarms().Exists(swarm => Vector3.Distance(swarm.GetSwarmPosition(), place) < swarm.GetRadius() + Nearby)
            || army.GroupTerrorGoat is { } goat && Vector3.Distance(goat.Object.Position, place) < Nearby);
}
