namespace Skirmora.UI;

/// <summary>An hourglass with the time left.</summary>
public sealed class Countdown : Element
{
    readonly Caption text = new("", 40) { Stretch = Vector2.One, Size = new(-96, -16), Place = new(28, 2) };

    /// <param name="box">The background picture; null for none.</param>
    public Countdown(string? box = "panel/night")
    {
        Size = new(310, 84);
        if (box != null)
            Children.Add(new Image(box) { Stretch = Vector2.One });
        Children.Add(new Image("icon/hourglass-done") { Anchor = Spot.Left, Place = new(20, 0), Size = new(48, 48) });
        Children.Add(text);
    }

    public TimeSpan Left { set => text.Text = Tell(value, unitSize: 30); }

    /// <summary>Formats the time as days and hours or, below one day, as hours, minutes and seconds.</summary>
    public static string Tell(TimeSpan left, int unitSize) =>
        left.TotalDays >= 1 ? Helpers.GetRichTextTimerFromTimeSpan(left, unitSize) : Helpers.GetTimeStringFromTimeSpan(left);
}
