namespace Skirmora.UI;

/// <summary>A line with one of an army's values in per cent, in yellow if it is above 100.</summary>
public sealed class GuiBuffEntry : Element
{
    readonly Image buffImage = new() { Anchor = Spot.Left, Size = new(48, 48) };
    readonly Caption buffLabel = new("", 28) { Anchor = Spot.Left, Place = new(56, 0), Size = new(160, 44), Align = Spot.Left };
    readonly Caption buffValue = new("", 34) { Anchor = Spot.Right, Size = new(100, 44), Align = Spot.Right };

    public GuiBuffEntry()
    {
        Size = new(310, 46);
        foreach (var part in (Element[])[buffImage, buffLabel, buffValue])
            Children.Add(part);
    }

    public static GuiBuffEntry Of(BuffEffectType type, float value)
    {
        var entry = new GuiBuffEntry();
        entry.Init(type, value);
        return entry;
    }

    /// <param name="value">The value as a factor, such as 1.2 for 120 per cent.</param>
    public void Init(BuffEffectType type, float value)
    {
        var percent = (int)MathF.Round(value * 100);
        (buffImage.Picture, buffLabel.Text) = (SpritePool.Instance.GetPotionSprite(type), Texts.Get($"Buff.{type}"));
        (buffValue.Text, buffValue.Color) = (Helpers.WritePercent(percent), percent > 100 ? Tone.Gold : Color.White);
    }
}
