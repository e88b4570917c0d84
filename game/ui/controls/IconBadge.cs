namespace Skirmora.UI;

/// <summary>An icon on a dark, round background.</summary>
public class IconBadge : Image
{
    public IconBadge(string icon) : base("card/disc") =>
        Children.Add(Icon = new Image("icon/" + icon) { Stretch = Vector2.One, Size = new(-30) });

    public Image Icon { get; }
}
