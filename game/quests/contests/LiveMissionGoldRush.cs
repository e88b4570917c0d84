namespace Skirmora.LiveMissions;

/// <summary>Who gathers most heaps of gold? Each counts alike, as what somebody's heap is worth depends on the own forge and potions.</summary>
/// <remarks>
/// Each player has heaps of his own, so who runs an army tells what it has found. The others believe a little more than they have seen.
/// </remarks>
public sealed class LiveMissionGoldRush(LiveMissionData data) : LiveMission(data)
{
    const int Leeway = 3;

    /// <summary>How many more heaps each army is said to have found than were seen here.</summary>
    readonly Dictionary<int, int> unseen = [];

    protected override void Activated()
    {
        base.Activated();
        Hear(CollectableGold.OnPlayerPickedUpGold, HandleOnPlayerPickedUpGold);
    }

    void HandleOnPlayerPickedUpGold(int armyId, int gold, Vector3 place, bool isPlayerSwarm)
    {
        unseen[armyId] = unseen.GetValueOrDefault(armyId) - 1;
        if (Find(armyId)?.IsOwner() == true)
            LiveMissionController.Instance?.SendOnLiveMissionPlayerPickupEvent(armyId);
    }

    /// <summary>Somebody says that an army has found a heap.</summary>
    public void Count(RoomPlayer sender, int armyId)
    {
        if (Find(armyId)?.Owner != sender || unseen.GetValueOrDefault(armyId) >= Leeway)
            return;
        unseen[armyId] = unseen.GetValueOrDefault(armyId) + 1;
        LiveMissionScore.AddScore(armyId, 1);
    }
}
