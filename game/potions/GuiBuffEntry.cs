namespace Skirmora.UI;

/// <summary>A line with what a potion adds to one of an army's factors.</summary>
public sealed class GuiBuffEntry : Element
{
    readonly Image buffImage = new() { Anchor = Spot.Left, Size = new(48, 48) };
    readonly Caption buffLabel = new("", 28) { Anchor = Spot.Left, Place = new(56, 0), Size = new(160, 44), Align = Spot.Left };
    readonly Caption buffValue = new("", 34) { Anchor = Spot.Right, Size = new(100, 44), Align = Spot.Right, Color = Tone.Gold };

    public GuiBuffEntry()
    {
        Size = new(330, 46);
        foreach (var part in (Element[])[buffImage, buffLabel, buffValue])
            Children.Add(part);
    }

    public static GuiBuffEntry Of(BuffEffectType type, float change)
    {
        var entry = new GuiBuffEntry();
        entry.Init(type, change);
        return entry;
    }

    /// <param name="change">What is added to the factor, such as 0.2 for 20 percent more.</param>
    public void Init(BuffEffectType type, float change)
    {
        (buffImage.Picture, buffLabel.Text) = (SpritePool.Instance.GetPotionSprite(type), Texts.Get($"Buff.{type}"));
        buffValue.Text = Helpers.WriteChange((int)MathF.Round(change * 100));
    }
}
