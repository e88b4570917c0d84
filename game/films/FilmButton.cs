namespace Skirmora.UI;

/// <summary>A button that offers a reward for watching a video.</summary>
sealed class FilmButton : RoundButton
{
    public FilmButton(Action onClick) : base("yellow", "icon/clapper-board")
    {
        OnClick = onClick;
        Children.Add(new Caption("", 24) { Anchor = Spot.Bottom, Place = new(0, -8), Size = new(110, 30) }.Says("Film.Title"));
    }
}
