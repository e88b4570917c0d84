namespace Skirmora.UI;

/// <summary>
/// Tells how long a film takes and what it pays, and plays it. It can be closed at any time. <see cref="AdsController"/> knows whether it was
/// watched to its end.
/// </summary>
public sealed class UIFilm : UIFeedbackPanelBase
{
    static readonly Vector2 ScreenSize = new(1240, 540);

    readonly Element screen = new("screen") { Place = new(0, 26), Size = ScreenSize };
    readonly Element offer = new("offer") { Stretch = Vector2.One };
    readonly Label pays = new() { Place = new(150, 50), Size = new(760, 190), FontSize = 44, Color = Tone.Ink, Wraps = true };
    readonly Label terms = new() { Place = new(150, -90), Size = new(860, 60), FontSize = 32, Color = Tone.Ink.WithAlpha(0.75f), Wraps = true };
    readonly Image track = new("bar/back") { Anchor = Spot.Bottom, Place = new(0, 62), Size = new(ScreenSize.X, 40) };
    readonly Image progress = new("bar/yellow") { Stretch = Vector2.One, Size = new(-9, -9), Fill = 0 };
    readonly TextButton watch = new("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(460, 116), Confirms = true };
    Panel? window;
    Film? film;

    protected override float MostGrowth => 1.1f;

    protected override Element ComposeWindow()
    {
        watch.Caption.Says("Film.Watch");
        watch.OnClick = ActionWatch;
        track.Children.Add(progress);
        offer.Children.Add(new Image("icon/clapper-board") { Place = new(-420, 10), Size = new(270, 270) });
        offer.Children.Add(pays);
        offer.Children.Add(terms);
        offer.Children.Add(watch);
        window = new() { Size = new(1380, 780), Children = { screen, track, offer } };
        window.AddClose(ActionClose);
        return window;
    }

    /// <param name="reward">What the player gets at its end.</param>
    public void Open(Film next, string reward)
    {
        film = next;
        pays.Text = reward;
        terms.Text = Texts.Get("Film.Terms", (int)Film.Seconds);
        IsShown = true;
    }

    protected override void Activated()
    {
        base.Activated();
        window!.Title.Says("Film.Title");
        Turn(isPlaying: false);
    }

    void Turn(bool isPlaying)
    {
        offer.IsActiveSelf = !isPlaying;
        screen.IsActiveSelf = track.IsActiveSelf = isPlaying;
        Helpers.ClearSlot(screen);
    }

    public void ActionWatch()
    {
        if (film is not { } next || AdsController.Instance is not { } films)
            return;
        films.StartVideo();
        Turn(isPlaying: true);
        window!.Title.Says(next.Key);
        var stage = new FilmStage(next);
        screen.Children.Add(stage);
        next.Play(stage);
        progress.Fill = 0;
        progress.FillTo(1, Film.Seconds).Eased(Ease.Linear);
    }

    /// <summary>However the window is closed, the film is over.</summary>
    protected override void Deactivated()
    {
        base.Deactivated();
        progress.StopTweens();
        Helpers.ClearSlot(screen);
        AdsController.Instance?.CloseVideo();
    }
}
