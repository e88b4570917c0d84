namespace Skirmora.UI;

/// <summary>A round button with an icon on it, in one of the colours of the pictures "round/…".</summary>
public class RoundButton : Button
{
    /// <param name="share">How much of the button the sign takes up. Pictures that fill their frame need a smaller share than icons.</param>
    public RoundButton(string color, string sign, float share = 0.84f) : base("round/" + color)
    {
        Size = new(96, 96);
        Children.Add(new Image(sign) { Stretch = new(share), Size = Vector2.Zero, Place = new(0, 4) });
    }
}
