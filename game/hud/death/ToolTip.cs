namespace Skirmora.UI;

/// <summary>A piece of advice for the next try.</summary>
public sealed class ToolTip : Label
{
    const int Tips = 5;

    public ToolTip() => (Size, FontSize, Color, Wraps) = (new(410, 84), 27, Tone.Ink, true);

    public void TriggerTooltip() => Text = Texts.Get($"Tooltip.Battle.{Dice.Effects.Int(1, Tips + 1)}");
}
