namespace Skirmora.UI;

/// <summary>A round button with an icon on it, in one of the colours of the pictures "round/…".</summary>
public class RoundButton : Button
{
    public RoundButton(string color, string sign) : base("round/" + color)
    {
        Size = new(96, 96);
        Children.Add(new Image(sign) { Stretch = new(0.58f), Place = new(0, 4) });
    }
}
