namespace Skirmora.UI;

/// <summary>Shows the share of the player's battle time during which this hero led the army.</summary>
public sealed class UIHeroUsageEntry : Image
{
    public UIHeroUsageEntry(HeroUsage usage) : base("panel/row")
    {
        Size = new(690, 128);
        Children.Add(new Image
        {
            Picture = SpritePool.Instance.GetHeroSprite((Hero.HeroIds)usage.HeroId),
            Anchor = Spot.Left,
            Place = new(16, 2),
            Size = new(116, 116),
        });
        Children.Add(new InkCaption(Helpers.GetLocalizedHeroName(usage.HeroId), 36)
        {
            Anchor = Spot.Left,
            Align = Spot.Left,
            Place = new(154, 28),
            Size = new(360, 46),
        });
        Children.Add(new Image("bar/back")
        {
            Anchor = Spot.Left,
            Place = new(154, -24),
            Size = new(500, 38),
            Children = { new Image("bar/green") { Stretch = Vector2.One, Size = new(-9, -9), Fill = usage.Percentage } },
        });
        Children.Add(new InkCaption(Helpers.WritePercent((int)MathF.Round(usage.Percentage * 100)), 36)
        {
            Anchor = Spot.Right,
            Align = Spot.Right,
            Place = new(-36, 28),
            Size = new(140, 46),
        });
    }
}
