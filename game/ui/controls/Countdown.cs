namespace Skirmora.UI;

/// <summary>An hourglass, and how long something still takes or lasts.</summary>
public sealed class Countdown : Element
{
    const int UnitSize = 30;

    readonly Caption text = new("", 40) { Stretch = Vector2.One, Size = new(-96, -16), Place = new(28, 2) };

    /// <param name="box">The picture behind it; none where something else is.</param>
    public Countdown(string? box = "panel/night")
    {
        Size = new(310, 84);
        if (box != null)
            Children.Add(new Image(box) { Stretch = Vector2.One });
        Children.Add(new Image("icon/hourglass-done") { Anchor = Spot.Left, Place = new(20, 0), Size = new(48, 48) });
        Children.Add(text);
    }

    /// <summary>Days and hours, or with less than a day each second.</summary>
    public TimeSpan Left
    {
        set => text.Text = value.TotalDays >= 1
            ? Helpers.GetRichTextTimerFromTimeSpan(value, UnitSize)
            : Helpers.GetTimeStringFromTimeSpan(value);
    }
}
