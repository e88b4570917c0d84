namespace Skirmora.UI;

/// <summary>Briefly shows an emoji at the edge of the screen, in the direction of the player who sent it.</summary>
public sealed class EmojiReactionIndicatorPositionReporter(SwarmGroupController army, int emojiId) : Component, IFrame
{
    /// <summary>Higher than any army's strength, so that the emoji isn't hidden like the indicator of a weaker army.</summary>
    const int Strength = 10;
    const float SecondsShown = 3, SecondsOfEnd = 1;

    readonly int swarmId = SwarmIndicatorController.GetUniqueNonPlayerIdForIndicator();
    readonly EmojiReactionSwarmIndicator indicator = new(army, emojiId);

    protected override void Activated()
    {
        SwarmIndicatorController.Instance?.Add(swarmId, indicator);
        After(SecondsShown, DisableEmoji);
    }

    protected override void Deactivated() => SwarmIndicatorController.Instance?.RemoveSwarmInidicator(swarmId);

    void DisableEmoji()
    {
        indicator.Hide();
        After(SecondsOfEnd, () => Object.Destroy());
    }

    void IFrame.Frame() => SwarmIndicatorController.Instance?.NewSwarmIndicatorPositionReported(
        swarmId, IndicatorType.EmojiReaction, Object.Position, Balancing.Instance.MaxBoidAmount, isHiddenInTrees: false, Strength);
}
