using ChangeType = Skirmora.SwarmLogic.SwarmStrength.SwarmStrengthChangeType;

namespace Skirmora.SwarmLogic;

/// <summary>The number of soldiers in a swarm, and every way in which it changes.</summary>
public sealed class SwarmHeadcount(SwarmController swarm, SwarmSync sync)
{
    /// <summary>The strength level, from 0 to 9.</summary>
    public int Level { get; private set; }

    /// <summary>Whether the swarm was too full to gain any soldiers from the last fight that it won.</summary>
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

    /// <summary>
    /// The change of level to show. A lower level isn't shown as a loss if the swarm is splitting or has only just entered the battlefield.
    /// </summary>
    ChangeType ChangeSince(int old, int oldLevel) =>
        Level == oldLevel || swarm.CurrentSwarmState == SwarmController.SwarmState.Split ? ChangeType.None
        : Level > oldLevel ? ChangeType.LevelUp
        : old > 0 ? ChangeType.LevelDown
        : ChangeType.None;

    /// <summary>How many of these new soldiers the swarm has room for. A swarm above the limit keeps its soldiers, but gets no more.</summary>
    public int RoomFor(int newcomers) => Math.Clamp(Balancing.Instance.MaxBoidAmount - Soldiers, 0, newcomers);

    /// <summary>Adds free soldiers, one from each of these places.</summary>
    public void Collect(ReadOnlySpan<Vector3> places)
    {
        swarm.Troop.Collect(places, CountWith(places.Length));
        CountFree(places.Length);
    }

    /// <summary>Adds the soldiers of a camp.</summary>
    public void CollectFromCamp(int newcomers, Vector3 camp)
    {
        swarm.Troop.CollectFromCamp(newcomers, camp, CountWith(newcomers));
        CountFree(newcomers);
    }

    /// <summary>Adds free soldiers, who come running from far away.</summary>
    public void Attract(int newcomers)
    {
        Between sight = swarm.ParentGroup is { AiVision: var vision } ? new(vision.GetAlertDistance(), vision.GetVisibilityRange()) : default;
        swarm.Troop.Attract(newcomers, sight, CountWith(newcomers));
        CountFree(newcomers);
    }

    int CountWith(int newcomers) => sync.ExpectedCount + RoomFor(newcomers);

    /// <summary>Counts new soldiers who are already drawn. Only the master changes the swarm's count; other peers wait until it is sent.</summary>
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

    /// <summary>Adds the soldiers of another swarm of the same army, as many as there is room for.</summary>
    public void Merge(SwarmController other)
    {
        var added = RoomFor(other.BoidCount);
        swarm.Troop.TakeOver(other.Troop, added);
        Soldiers += added;
        // A merge isn't celebrated: the army as a whole is no stronger than before.
        swarm.Display.DontCelebrate();
        if (added < other.BoidCount && swarm.IsOwnPlayerSwarm)
            swarm.Display.ShowMissed(other.BoidCount - added);
        swarm.Troop.Fit(addsMissing: false);
    }

    /// <summary>Adds the soldiers that a beaten swarm has lost, as many as there is room for.</summary>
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

    /// <summary>Adds soldiers, who appear directly in the swarm.</summary>
    public void Add(int newcomers)
    {
        Soldiers += RoomFor(newcomers);
        swarm.Troop.Fit(addsMissing: true);
        Report(newcomers, true, PointIncreaseSource.Mercenary);
    }

    /// <summary>Removes soldiers lost in a fight. Only the master updates the count, and sends it to the others.</summary>
    public void LoseFight(int losses)
    {
        var left = Math.Max(0, Soldiers - losses);
        swarm.ParentGroup?.ReportSwarmFightResult(swarm, Soldiers, left);
        swarm.Troop.Lose(losses);
        if (Multiplayer.Client.Room.IsMaster)
            Soldiers = left;
    }

    /// <summary>Removes soldiers lost to a hit, on every peer.</summary>
    public void Lose(int losses)
    {
        var left = Math.Max(0, Soldiers - losses);
        swarm.Troop.Lose(losses);
        Soldiers = left;
    }

    /// <summary>Reports new soldiers to the scoreboard, the other peers and the quests.</summary>
    public void Report(int gained, bool tellsOthers, PointIncreaseSource source)
    {
        swarm.ParentGroup?.UpdateSwarmScore(gained, source);
        if (tellsOthers)
            swarm.ParentGroup?.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
        if (swarm.IsOwnPlayerSwarm)
            MissionController.Instance?.CheckMission(MissionType.MapProp, MissionTarget.Soldier, gained);
    }
}
