namespace Skirmora.UI.Shop;

/// <summary>An offer in the shop, with its amount and price. A press anywhere but on the price shows the details.</summary>
public abstract class StoreTile : Widget
{
    /// <summary>The distance from the middle to the picture on the left, and to the details on the right.</summary>
    protected const float Side = 82;

    protected Caption Title { get; } = new("", 30) { Anchor = Spot.Top, Place = new(0, -8), Size = new(314, 38) };
    protected Image Icon { get; } = new() { Place = new(-Side, 15), Size = new(102, 102) };
    protected InkCaption Value { get; } = new("", 46) { Place = new(Side - 14, 28), Size = new(176, 54) };

    /// <summary>A short text that says why the item is cheaper, or for how long.</summary>
    protected InkCaption Note { get; } = new("", 26) { Place = new(Side - 14, -12), Size = new(176, 30) };
    protected PriceTag Price { get; } = new() { Element = { Anchor = Spot.Bottom, Place = new(0, 7), Size = new(314, 68) } };

    public virtual Vector2 Size => new(334, 222);

    protected override Element Compose()
    {
        Price.OnBuy = ActionBuy;
        return new Button
        {
            Picture = Pictures.Find("panel/slot"),
            Size = Size,
            OnClick = ActionShowDetail,
            Children = { Icon, Title, Value, Note, Price },
        };
    }

    protected override void Activated()
    {
        Hear(Texts.OnLanguageChanged, Show);
        Show();
    }

    protected abstract void Show();

    /// <summary>Places the picture in the middle if there are no details beside it.</summary>
    protected void PlaceIcon(bool isAlone) => Icon.Place = new(isAlone ? 0 : -Side, 15);

    public abstract void ActionBuy();

    public abstract void ActionShowDetail();
}
