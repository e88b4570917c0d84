namespace Skirmora.SwarmLogic;

/// <summary>The army's total number of soldiers, and its strength level, which depends on that number.</summary>
public sealed class ArmyStrength(SwarmGroupController army)
{
    public int BoidCount { get; private set; }

    /// <summary>The strength level, from 0 to 9.</summary>
    public int Level { get; private set; }

    /// <summary>Recounts all soldiers and raises the signals for size and strength. Returns whether the number has changed.</summary>
    public bool Recount()
    {
        var old = BoidCount;
        BoidCount = 0;
        var swarms = army.GetSwarms();
        for (var i = 0; i < swarms.Count; i++)
            BoidCount += swarms[i].GetCurrentBoidCount();
        if (old != 0 && army.IsAlive())
            SwarmGroupController.OnPlayerSwarmGroupSizeChanged.Raise(army.GetGroupID(), BoidCount, army.GroupColor);
        if (army.IsMine())
            SwarmGroupController.OnSwarmGroupSizeChanged.Raise(old, BoidCount);
        Level = SwarmStrength.GetSwarmStrength(BoidCount);
        SwarmGroupController.OnSwarmGroupStrengthChanged.Raise(Level, army.GetGroupID(), army.IsOwner(), army.IsPlayerGroup());
        return BoidCount != old;
    }
}
