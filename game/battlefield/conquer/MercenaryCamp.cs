namespace Skirmora.ConquerObjects;

/// <summary>Tents whose soldiers join the army that stands there long enough.</summary>
/// <param name="soldiers">The soldiers that can be seen there.</param>
public sealed class MercenaryCamp(IndicatorPositionReporter indicatorPositionReporter, SceneObject soldiers) : ConquerObject
{
    /// <summary>How many soldiers join with each conquest.</summary>
    public int SoldierValue { get; init; } = 5;

    public override int Worth => SoldierValue;

    public override Type ObjectType => Type.MercenaryCamp;
    public override float TimeToConquer => Balancing.Instance.ConquerTimeMercenaryCamp;
    public override float TimeCoolDown => Balancing.Instance.CoolDownMercenaryCamp;

    protected override void Created()
    {
        base.Created();
        SetIndicatorActivity(false);
    }

    /// <summary>Sets whether an indicator at the edge of the screen points to the camp.</summary>
    public void SetIndicatorActivity(bool setToActive) => indicatorPositionReporter.IsEnabled = setToActive;

    /// <summary>Ends a cool-down at once. Called on every peer.</summary>
    public void Reset()
    {
        ForgetConquest();
        if (ConquerState == ConquerState.CoolDown && IsMaster)
            EndCoolDown();
    }

    protected override void UseObjectEffect()
    {
        if (FindSwarmOfOwner() is not { } swarm)
            return;
        if (swarm.IsOwnPlayerSwarm)
            swarm.Display.ShowGain(swarm.GetTempBoidCountToAdd(SoldierValue));
        swarm.CollectBoidsFromCamp(SoldierValue, Object.Position);
    }

    protected override void ShowState() => soldiers.IsActiveSelf = ConquerState != ConquerState.CoolDown;
}
