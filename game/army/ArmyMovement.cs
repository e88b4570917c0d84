namespace Skirmora.SwarmLogic;

/// <summary>The army's position and its orders to move, which every peer carries out.</summary>
public sealed class ArmyMovement(SwarmGroupController army)
{
    float nextPosSendTimer;

    /// <summary>The army's centre as it is drawn. Like the swarms, it moves smoothly between physics steps.</summary>
    public SceneObject Center { get; } = new("GroupCenter") { Components = { new Glider() } };

    /// <summary>Where the army was last ordered to go.</summary>
    public Vector3 Target { get; set; }

    /// <summary>Orders the army to a point, if this peer runs it.</summary>
    public void OrderTo(Vector3 point)
    {
        if (army.IsOwner() && !army.IsBusy)
            army.Network.SendOnSwarmMove(point);
    }

    /// <summary>Orders the army to gather at a point, if this peer runs it.</summary>
    public void OrderStop(Vector3 point)
    {
        if (army.IsOwner())
            army.Network.SendOnSwarmStop(point);
    }

    /// <summary>Makes the swarms walk towards a point and keep going past it.</summary>
    public void MoveTo(Vector3 point)
    {
        Target = point;
        var swarms = army.GetSwarms();
        for (var i = 0; i < swarms.Count; i++)
            swarms[i].MoveToPoint(point);
        SwarmGroupController.OnNewSwarmGroupMoveOrder.Raise(army.GetGroupID(), point);
    }

    /// <summary>Gathers the swarms at a point.</summary>
    public void GatherAt(Vector3 point)
    {
        var swarms = army.GetSwarms();
        for (var i = 0; i < swarms.Count; i++)
            swarms[i].MoveToGroupCenter(point);
    }

    /// <summary>Shows the centre where the army has respawned, at once and not smoothly.</summary>
    public void BeginAnew()
    {
        Center.LocalPosition = army.GetGroupCenter();
        Center.Get<Glider>()!.Jump();
    }

    /// <summary>Reports the army's position to the rest of the game. Called in every physics step.</summary>
    public void Report()
    {
        var center = army.GetGroupCenter();
        if (army.IsAlive())
            Center.LocalPosition = center;
        if (SwarmIndicatorController.Instance is { } indicators)
            ReportTo(indicators, center);
        SwarmGroupController.OnSwarmCenterUpdated.Raise(army.GetGroupID(), center);
    }

    void ReportTo(SwarmIndicatorController indicators, Vector3 center)
    {
        if (!army.IsAlive())
            indicators.RemoveSwarmInidicator(army.GetGroupID());
        else if (nextPosSendTimer < indicators.UpdateInterval)
            nextPosSendTimer += Time.Step;
        else
        {
            nextPosSendTimer = 0;
            indicators.NewSwarmIndicatorPositionReported(
                army.GetGroupID(), IndicatorType.Army, center,
                army.GetGroupBoidCount(), army.IsWholeArmyHiddenInTrees(), army.GetGroupStrength());
        }
    }
}
