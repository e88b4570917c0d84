namespace Skirmora.UI;

/// <summary>Shows a currency's icon with an amount. If pressing it opens a screen, it also has a plus sign.</summary>
public class Purse : Button
{
    readonly Image plus = new("mark/plus") { Anchor = Spot.Right, Place = new(-10, 0), Size = new(34, 34) };

    public Purse(Picture? icon)
    {
        (Picture, Size) = (Pictures.Find("pill"), new(230, 60));
        Children.Add(Amount = new("", 34) { Stretch = Vector2.One, Size = new(-110, -16), Place = new(7, 0) });
        Children.Add(Icon = new() { Picture = icon, Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(24, 0), Size = new(72, 72) });
        Children.Add(plus);
        LeadsSomewhere = false;
    }

    public Image Icon { get; }
    public Caption Amount { get; }

    public bool LeadsSomewhere { set => TakesPresses = plus.IsActiveSelf = value; }
}
