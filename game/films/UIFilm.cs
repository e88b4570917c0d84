namespace Skirmora.UI;

/// <summary>
/// Offers a video, with its length and the reward for watching it, and then plays it. It can be closed at any time. <see cref="AdsController"/> keeps
/// track of whether it was watched to the end.
/// </summary>
public sealed class UIFilm : UIFeedbackPanelBase
{
    static readonly Vector2 ScreenSize = new(1240, 540), FrameWidth = new(28, 28);

    readonly Element screen = new("screen") { Place = new(0, 26), Size = ScreenSize };
    readonly Image frame = new("film/frame") { Place = new(0, 26), Size = ScreenSize + FrameWidth };
    readonly Element offer = new("offer") { Stretch = Vector2.One };
    readonly Label pays = new() { Place = new(0, -50), Size = new(1100, 120), FontSize = 44, Color = Tone.Ink, Wraps = true };
    readonly Label terms = new() { Place = new(0, -154), Size = new(1100, 92), FontSize = 32, Color = Tone.Ink.WithAlpha(0.75f), Wraps = true };

    /// <summary>The picture of the reward: a large one in the offer, and a small one at the end of the progress bar while the video is playing.</summary>
    readonly Image prize = new() { Place = new(0, 4), Size = new(150, 150) }, goal = new() { Place = new(0, 2), Size = new(62, 62) };
    readonly Image track = new("bar/back") { Anchor = Spot.Bottom, Place = new(-30, 54), Size = new(ScreenSize.X - 60, 40) };
    readonly Image progress = new("bar/yellow") { Stretch = Vector2.One, Size = new(-9, -9), Fill = 0 };
    readonly TextButton watch = new("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(460, 116), Confirms = true };
    Panel? window;
    Film? film;

    protected override Element ComposeWindow()
    {
        watch.Caption.Says("Film.Watch");
        watch.OnClick = ActionWatch;
        track.Children.Add(progress);
        track.Children.Add(new Image("round/blue/normal") { Anchor = Spot.Right, Pivot = Spot.Middle, Size = new(98, 98), Children = { goal } });
        offer.Children.Add(new Image("sign/clapper-board") { Place = new(-190, 140), Size = new(210, 210) });
        offer.Children.Add(new Image("mark/right") { Place = new(0, 140), Size = new(110, 110) });
        offer.Children.Add(new Image("round/blue/normal") { Place = new(190, 140), Size = new(230, 230), Children = { prize } });
        offer.Children.Add(pays);
        offer.Children.Add(terms);
        offer.Children.Add(watch);
        window = new() { Size = new(1380, 780), Children = { screen, frame, track, offer } };
        window.AddClose(ActionClose);
        return window;
    }

    /// <param name="reward">A text that says what the player gets for watching the video to the end.</param>
    public void Open(Film next, string reward, Picture? picture)
    {
        film = next;
        pays.Text = reward;
        prize.Picture = goal.Picture = picture;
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
        screen.IsActiveSelf = frame.IsActiveSelf = track.IsActiveSelf = isPlaying;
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

    /// <summary>Ends the video, however the window was closed.</summary>
    protected override void Deactivated()
    {
        base.Deactivated();
        progress.StopTweens();
        Helpers.ClearSlot(screen);
        AdsController.Instance?.CloseVideo();
    }
}
