using ChangeType = Skirmora.SwarmLogic.SwarmStrength.SwarmStrengthChangeType;

namespace Skirmora.SwarmLogic;

/// <summary>The number of soldiers, which determines everything else, and every way in which it changes.</summary>
public sealed class SwarmHeadcount(SwarmController swarm, SwarmSync sync)
{
    /// <summary>The strength level, from 0 to 9.</summary>
    public int Level { get; private set; }

    /// <summary>Whether there was no room for the soldiers that the swarm last beat.</summary>
    public bool WasFull { get; private set; }

    public int Soldiers
    {
        get;
        set
        {
            var (old, oldLevel) = (field, Level);
            (field, Level) = (value, SwarmStrength.GetSwarmStrength(value));
            var change = ChangeSince(old, oldLevel);
            if (value < old)
                swarm.Display.Mourn();
            swarm.Display.ShowCount(change);
            if (swarm.IsVisible && change != ChangeType.None)
                SwarmController.OnSwarmLeveled.Raise(swarm.GetGroupId(), change == ChangeType.LevelUp);
            if (swarm.IsOwnPlayerSwarm)
                SwarmController.OnPlayerSwarmBoidCountChanged.Raise(swarm);
            swarm.MoveBoidsIntoFormation();
            swarm.ParentGroup?.UpdateGroupBoidCount();
            if (swarm.IsVisible && Level != oldLevel)
                SwarmController.OnSwarmStrengthChanged.Raise(swarm.GetGroupId(), Level > oldLevel, Level);
        }
    }

    /// <summary>A swarm that splits doesn't show its lower level as a loss, and one that is starting hasn't lost anything.</summary>
    ChangeType ChangeSince(int old, int oldLevel) =>
        Level == oldLevel || swarm.CurrentSwarmState == SwarmController.SwarmState.Split ? ChangeType.None
        : Level > oldLevel ? ChangeType.LevelUp
        : old > 0 ? ChangeType.LevelDown
        : ChangeType.None;

    /// <summary>How many of this many newcomers find room. A swarm that is above the limit stays that way.</summary>
    public int RoomFor(int newcomers) => Math.Clamp(Balancing.Instance.MaxBoidAmount - Soldiers, 0, newcomers);

    /// <summary>Takes in free soldiers, one from each of these places.</summary>
    public void Collect(ReadOnlySpan<Vector3> places)
    {
        swarm.Troop.Collect(places, CountWith(places.Length));
        CountFree(places.Length);
    }

    /// <summary>Takes in the soldiers of a camp.</summary>
    public void CollectFromCamp(int newcomers, Vector3 camp)
    {
        swarm.Troop.CollectFromCamp(newcomers, camp, CountWith(newcomers));
        CountFree(newcomers);
    }

    /// <summary>Takes in free soldiers from as far away as the army can see.</summary>
    public void Attract(int newcomers)
    {
        Between sight = swarm.ParentGroup is { AiVision: var vision } ? new(vision.GetAlertDistance(), vision.GetVisibilityRange()) : default;
        swarm.Troop.Attract(newcomers, sight, CountWith(newcomers));
        CountFree(newcomers);
    }

    int CountWith(int newcomers) => sync.ExpectedCount + RoomFor(newcomers);

    /// <summary>Each peer has already drawn them, and the master counts them.</summary>
    void CountFree(int newcomers)
    {
        var added = RoomFor(newcomers);
        if (swarm.IsOwnPlayerSwarm)
            GameController.Instance?.AddCollectedBoids(added);
        if (!Multiplayer.Client.Room.IsMaster)
            sync.ExpectToBeCounted(added);
        else if (swarm.IsPlayerSwarm() || !MatchRules.Now.DoBotsSpar)
        {
            Soldiers += added;
            swarm.Troop.Fit(addsMissing: false);
        }
        Report(newcomers, false, PointIncreaseSource.Mercenary);
        SwarmController.OnSwarmPickedUpMercenaries.Raise(swarm.GetGroupId(), swarm.GetSwarmPosition());
    }

    /// <summary>Takes in all soldiers of another swarm of the army.</summary>
    public void Merge(SwarmController other)
    {
        var added = RoomFor(other.BoidCount);
        swarm.Troop.TakeOver(other.Troop, added);
        Soldiers += added;
        // The army isn't any stronger than before.
        swarm.Display.DontCelebrate();
        if (added < other.BoidCount && swarm.IsOwnPlayerSwarm)
            swarm.Display.ShowMissed(other.BoidCount - added);
        swarm.Troop.Fit(addsMissing: false);
    }

    /// <summary>Takes in soldiers that a beaten swarm has lost, as far as there is room.</summary>
    public void WinOver(int beaten, SwarmController loser)
    {
        var old = Soldiers;
        Soldiers += RoomFor(beaten);
        WasFull = beaten > 0 && Soldiers == old;
        swarm.Troop.WinOver(loser.Troop);
        swarm.ParentGroup?.ReportSwarmFightResult(swarm, old, Soldiers);
        Report(beaten, false, PointIncreaseSource.MeleeAttack);
        swarm.Troop.Fit(addsMissing: true);
    }

    /// <summary>Adds soldiers out of nowhere.</summary>
    public void Add(int newcomers)
    {
        Soldiers += RoomFor(newcomers);
        swarm.Troop.Fit(addsMissing: true);
        Report(newcomers, true, PointIncreaseSource.Mercenary);
    }

    /// <summary>Loses soldiers in a fight. Only the master counts them, and tells the others how many are left.</summary>
    public void LoseFight(int losses)
    {
        var left = Math.Max(0, Soldiers - losses);
        swarm.ParentGroup?.ReportSwarmFightResult(swarm, Soldiers, left);
        swarm.Troop.Lose(losses);
        if (Multiplayer.Client.Room.IsMaster)
            Soldiers = left;
    }

    /// <summary>Loses soldiers to a hit, on every peer.</summary>
    public void Lose(int losses)
    {
        var left = Math.Max(0, Soldiers - losses);
        swarm.Troop.Lose(losses);
        Soldiers = left;
    }

    /// <summary>Reports gained soldiers to the scoreboard, the other peers and the battle's quest.</summary>
    public void Report(int gained, bool tellsOthers, PointIncreaseSource source)
    {
        swarm.ParentGroup?.UpdateSwarmScore(gained, source);
        if (tellsOthers)
            swarm.ParentGroup?.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
        if (swarm.IsOwnPlayerSwarm)
            MissionController.Instance?.CheckMission(MissionType.MapProp, MissionTarget.Soldier, gained);
    }
}
