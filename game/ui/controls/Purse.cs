namespace Skirmora.UI;

/// <summary>A pill that shows how much of something the player owns.</summary>
public class Purse : Image
{
    public Purse(string icon, string amount) : base("pill")
    {
        Size = new(230, 60);
        Children.Add(Amount = new(amount, 34) { Stretch = Vector2.One, Size = new(-76, -16), Place = new(24, 0) });
        Children.Add(new Image("icon/" + icon) { Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(24, 0), Size = new(72, 72) });
    }

    public Caption Amount { get; }
}
