using PointIncreaseSource = Skirmora.LeaderboardController.PointIncreaseSource;

namespace Skirmora.SwarmLogic;

// The number of soldiers, from which everything else follows, and every way in which it changes.
public sealed partial class SwarmController
{
    int boidCount;
    int strength;

    public int BoidCount
    {
        get => boidCount;
        set
        {
            var (oldCount, oldStrength) = (boidCount, strength);
            boidCount = value;
            strength = GetSwarmStrength(value);
            if (value < oldCount)
                MournLosses();
            ShowCount(oldCount, oldStrength);
            if (IsOwnPlayerSwarm)
                OnPlayerSwarmBoidCountChanged.Raise(this);
            MoveBoidsIntoFormation();
            ParentGroup?.UpdateGroupBoidCount();
            if (IsVisible && strength != oldStrength)
                OnSwarmStrengthChanged.Raise(groupID, strength > oldStrength, strength);
        }
    }

    public int GetCurrentBoidCount() => boidCount;

    /// <summary>There was no room for those whom the swarm has beaten last.</summary>
    public bool WasFull { get; private set; }

    /// <summary>The strength level, from 0 to 9.</summary>
    public int GetSwarmStrength() => strength;

    /// <summary>The strength level of so many soldiers.</summary>
    public static int GetSwarmStrength(int currentBoidCount) => SwarmStrength.GetSwarmStrength(currentBoidCount);

    /// <summary>How many of so many newcomers find room.</summary>
    public int GetTempBoidCountToAdd(int boidCountToAdd) => Math.Min(boidCountToAdd, Balancing.Instance.MaxBoidAmount - boidCount);

    /// <summary>Takes in free soldiers: each peer draws them, and the master counts them.</summary>
    /// <param name="origins">Where they come from, one place for each; of a camp only its middle.</param>
    public void AddBoidsFromMercenary(
        int boidCountToAdd, ReadOnlySpan<Vector3> origins, bool getRandomPositionsFromMercenaryCampCenter = false, bool magnet = false)
    {
        var added = GetTempBoidCountToAdd(boidCountToAdd);
        ShowNewcomers(boidCountToAdd, ExpectedBoidCount + added, origins, getRandomPositionsFromMercenaryCampCenter, magnet);
        if (IsOwnPlayerSwarm)
            GameController.Instance?.AddCollectedBoids(added);
        if (!Multiplayer.Client.Room.IsMaster)
            ExpectToBeCounted(added);
        // The bots of the tutorial stay as small as its script wants them.
        else if (isControlSwarm || !TutorialController.IsInTutorial)
        {
            BoidCount += added;
            CheckVisibleBoidCount(false);
        }
        if (shared.IsMine)
            UpdateGroupAndCheckMission(boidCountToAdd, false, PointIncreaseSource.Mercenary);
        OnSwarmPickedUpMercenaries.Raise(groupID, currentPosition);
    }

    /// <summary>Takes in all soldiers of another swarm of the army.</summary>
    public void AddBoidsAfterMerge(SwarmController other)
    {
        var added = GetTempBoidCountToAdd(other.boidCount);
        for (var i = 0; i < added && other.boids.Count > 0; i++)
            TakeOver(other.boids);
        BoidCount += added;
        // The army was as strong before.
        Cancel(Celebrate);
        CheckVisibleBoidCount(false);
    }

    /// <summary>Takes in soldiers that a beaten swarm has lost. Some of its drawn soldiers change sides, but it keeps enough to be seen.</summary>
    public void AddBoidsAfterFight(int boidCountToAdd, SwarmController loser)
    {
        var oldCount = boidCount;
        BoidCount += GetTempBoidCountToAdd(boidCountToAdd);
        WasFull = boidCountToAdd > 0 && boidCount == oldCount;
        var missing = SoldiersToDraw(boidCount) - boids.Count;
        var kept = LeastToDraw(loser.strength);
        var deserters = Math.Min(missing, loser.boids.Count - kept);
        for (var i = 0; i < deserters; i++)
            TakeOver(loser.boids, StruckAfter(i, deserters));
        ParentGroup?.ReportSwarmFightResult(this, oldCount, boidCount);
        UpdateGroupAndCheckMission(boidCountToAdd, false, PointIncreaseSource.MeleeAttack);
        CheckVisibleBoidCount(true);
    }

    /// <summary>Adds soldiers that come from nowhere.</summary>
    public void AddBoids(int boidCountToAdd)
    {
        BoidCount += GetTempBoidCountToAdd(boidCountToAdd);
        CheckVisibleBoidCount(true);
        UpdateGroupAndCheckMission(boidCountToAdd, true, PointIncreaseSource.Mercenary);
    }

    /// <summary>Loses soldiers in a fight. Only the master counts them; the others hear from it how many are left.</summary>
    public void ReduceBoidCount(int reduceCount)
    {
        var newCount = Math.Max(0, boidCount - reduceCount);
        ParentGroup?.ReportSwarmFightResult(this, boidCount, newCount);
        KillBoids(reduceCount);
        if (Multiplayer.Client.Room.IsMaster)
            BoidCount = newCount;
    }

    /// <summary>Loses soldiers by a hit, on every peer. Whoever is hit is seen, trees or not.</summary>
    public void RemoveBoids(int boidCountToRemove)
    {
        var newCount = Math.Max(0, boidCount - boidCountToRemove);
        KillBoids(boidCountToRemove);
        BoidCount = newCount;
        hideInThisTrees.Clear();
        ShowSwarmAfterHiddenInTrees();
    }

    /// <summary>Tells the scoreboard, the other peers and the battle quest of gained soldiers.</summary>
    public void UpdateGroupAndCheckMission(int boidCountToAdd, bool updateGroup, PointIncreaseSource source)
    {
        ParentGroup?.UpdateSwarmScore(boidCountToAdd, source);
        if (updateGroup)
            ParentGroup?.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
        if (IsOwnPlayerSwarm)
            MissionController.Instance?.CheckMission(MissionType.MapProp, MissionTarget.Soldier, boidCountToAdd);
    }
}
