namespace Skirmora.UI;

/// <summary>Lets the screen point at its object for as long as it is switched on.</summary>
public sealed class IndicatorPositionReporter(IndicatorType indicatorType) : Component, IFrame
{
    /// <summary>Above the level of every army, so that nobody overlooks the object.</summary>
    const int Strength = 10;

    readonly int swarmId = SwarmIndicatorController.GetUniqueNonPlayerIdForIndicator();
    float sinceLastReport;

    protected override void Deactivated() => SwarmIndicatorController.Instance?.RemoveSwarmInidicator(swarmId);

    void IFrame.Frame()
    {
        sinceLastReport += Time.Delta;
        if (SwarmIndicatorController.Instance is not { } indicators || sinceLastReport < indicators.UpdateInterval)
            return;
        sinceLastReport = 0;
        indicators.NewSwarmIndicatorPositionReported(
            swarmId, indicatorType, Object.Position, Balancing.Instance.MaxBoidAmount, isHiddenInTrees: false, Strength);
    }
}
