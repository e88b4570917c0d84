namespace Skirmora.UI.Shop;

/// <summary>A hero in the shop. There are only a few, so their tiles are larger.</summary>
public sealed class UIHeroEntry : UIStoreEntry
{
    /// <summary>The icon of the hero's skill.</summary>
    readonly Image sign = new() { Place = new(10, 30), Size = new(60, 60) };

    public override Vector2 Size => new(456, 238);

    protected override Element Compose()
    {
        const float right = 104;
        var tile = base.Compose();
        (Title.FontSize, Title.Size) = (38, new(430, 48));
        Icon.Size = new(180, 180);
        (Value.Place, Value.Size) = (new(right + 36, 30), new(156, 62));
        (Value.FontSize, Value.Align) = (30, Spot.Left);
        tile.Children.Add(sign);
        (Note.Place, Note.Size) = (new(right, -16), new(232, 34));
        Price.Element.Place = new(right, 14);
        Price.Element.Size = new(232, 76);
        (Purchased.Place, Purchased.Size) = (new(right + 22, 30), new(160, 44));
        return tile;
    }

    protected override void Show()
    {
        base.Show();
        if (Item is { Contents.HeroIds: [var hero, ..] } && SkillCardController.Instance?.GetHeroSkillDataByHeroId(hero, stars: 1) is { } skill)
            sign.Picture = SpritePool.Instance.GetActiveSkillSprite(skill.SkillType);
    }

    protected override void PlaceIcon() => Icon.Place = new(-124, -18);
}
