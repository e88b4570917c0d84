namespace Skirmora.UI;

/// <summary>Shows the direction of its object at the edge of the screen, while this component is enabled.</summary>
public sealed class IndicatorPositionReporter(IndicatorType indicatorType) : Component, IFrame
{
    /// <summary>Every report contains a strength, but it only matters for armies and emojis.</summary>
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
