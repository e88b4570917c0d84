namespace Skirmora.UI;

/// <summary>A piece of advice for the next try.</summary>
public sealed class ToolTip : Label
{
    public ToolTip() => (Size, FontSize, Color, Wraps) = (new(410, 84), 27, Tone.Ink, true);

    /// <summary>Chooses one that would have helped.</summary>
    public void TriggerTooltip()
    {
        var reason = LastBlow.Instance?.Why ?? LastBlow.Reason.Larger;
        var tips = reason switch
        {
            LastBlow.Reason.Larger => 3,
            LastBlow.Reason.Behind => 2,
            _ => 1,
        };
        Text = Texts.Get($"Tooltip.{reason}.{Dice.Effects.Int(1, tips + 1)}");
    }
}
