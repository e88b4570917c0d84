namespace Skirmora.UI;

// The visible parts and their animations.
public sealed partial class LogoAnimationCanvas
{
    const float SizeOfWinner = 1.05f;
    const float FadeSeconds = 0.3f, CloudSeconds = 0.55f, NightSeconds = 0.6f;

    readonly CloudCover clouds = new() { TakesPresses = true, Closed = 1 };
    readonly Element shield = new() { Stretch = Vector2.One, TakesPresses = true };
    readonly Image veil = new() { Stretch = Vector2.One, Color = Color.Of(0x141A2C), Alpha = 0 };
    readonly GameTitle title = new() { Place = new(0, 206) };

    readonly Caption battleText = new("", 54) { Place = new(0, 66), Size = new(900, 80) };
    readonly Label targetPointsText = new() { Place = new(0, -24), Size = new(840, 80), FontSize = 30, Wraps = true };
    readonly Label waitingTime = new() { Place = new(0, -98), Size = new(600, 40), FontSize = 26, Color = Color.Of(0xBFD7E8) };
    readonly Image waitingTimePanel;
    readonly UIMissionOverview quests = new() { Place = new(0, -360), Alpha = 0 };
    readonly Marchers marchers = new() { Anchor = Spot.Bottom, Place = new(0, 52), Alpha = 0 };

    readonly Caption countDownAnimationText = new("", 360) { Size = new(1400, 500), Color = Tone.Gold, Alpha = 0 };

    readonly Rays shine = new() { Size = new(4200, 4200), Place = new(0, 120), Children = { Rays.BuildGlow(1500) } };
    readonly Caption battleRoundFinishedTitleText = new("", 66) { Stretch = Vector2.One, Size = new(-180, -40), Place = new(0, 12) };
    readonly Caption roundFinishedTitleText = new("", 46) { Place = new(0, -70), Size = new(900, 60) };
    readonly Caption roundFinishedWinnerText = new("", 110) { Place = new(0, -144), Size = new(1100, 120), Color = Tone.Gold, IsPlain = true };
    readonly Image ribbon, crown = new(Signs.Rank) { Place = new(0, 414), Size = new(120, 120) };
    readonly BigFigure winner = new() { Place = new(0, 16) };
    readonly CheeringArmy crowd = new() { Place = new(0, 16) };
    readonly Element scores = new LeaderboardUI(isFinalResult: true), end;
    readonly Confetti confetti = new();

    readonly Animator animator;

    public LogoAnimationCanvas()
    {
        waitingTimePanel = new("panel/night")
        {
            Place = new(0, -112),
            Size = new(980, 276),
            Alpha = 0,
            Children = { battleText, targetPointsText, waitingTime },
        };
        ribbon = new("ribbon/red") { Place = new(0, 338), Size = new(820, 134), Children = { battleRoundFinishedTitleText } };
        (scores.Place, scores.IsActiveSelf) = (new(0, -214), false);
        end = new TallStage(1.8f)
        {
            Stretch = Vector2.One,
            Alpha = 0,
            Children = { shine, confetti, crowd, winner, ribbon, crown, roundFinishedTitleText, roundFinishedWinnerText, scores },
        };
        animator = Animate();
    }

    protected override Element Compose() => new Canvas("Logo")
    {
        Order = 100,
        Children =
        {
            shield,
            veil,
            end,
            clouds,
            marchers,
            new TallStage(1.2f) { Stretch = Vector2.One, Children = { title, waitingTimePanel, quests } },
            countDownAnimationText,
        },
        Components = { animator },
    };

    Animator Animate() => new()
    {
        States =
        {
            new("Start"),
            new("Idle", () => Change(0)) { Trigger = "StartIdle" },
            new("Waiting", ShowWaiting) { Trigger = "StartWaiting" },
            new("Countdown", CountDown) { Trigger = "StartCountdown" },
            new("Tutorial", () => Change(1, title).At(0, title.Appear())) { Trigger = "StartTutorialLogo" },
            new("Logo", ShowLogo) { Trigger = "StartLogoAppear" },
            new("End", EndRound) { Trigger = "StartEndLoading" },
        },
    };

    /// <summary>Opens or closes the clouds, fades in the given parts, and fades out all others.</summary>
    Sequence Change(float closed, params Element[] shown)
    {
        shield.IsActiveSelf = shown.Length > 0;
        var sequence = clouds.Sequence().At(0, clouds.Tween(clouds.Closed, closed, CloudSeconds, value => clouds.Closed = value));
        foreach (var part in (Element[])[veil, title, waitingTimePanel, quests, marchers, countDownAnimationText, end])
            sequence.At(0, part.FadeTo(shown.Contains(part) ? part == veil ? 0.85f : 1 : 0, FadeSeconds));
        return sequence;
    }

    /// <summary>Closes the clouds over the menu, and shows the title, the waiting time and the quests in front of them.</summary>
    Tween ShowWaiting()
    {
        waitingTimePanel.LocalScale = quests.LocalScale = Vector3.Zero;
        quests.Refresh();
        return Change(1, title, waitingTimePanel, quests)
            .At(0, Sound(SoundId.Swoosh))
            .At(0.35f, title.Appear())
            .At(CloudSeconds, marchers.FadeTo(1, FadeSeconds))
            .At(0.7f, waitingTimePanel.ScaleTo(1, 0.4f).Eased(Ease.OutBack))
            .At(0.9f, quests.ScaleTo(1, 0.4f).Eased(Ease.OutBack));
    }

    Tween ShowLogo()
    {
        // Closes the clouds at once, because the battlefield is already gone.
        clouds.Closed = 1;
        return Change(1, title).At(0, title.Appear()).At(0, Sound(SoundId.LogoAppear));
    }

    Tween CountDown()
    {
        var sequence = Change(0, countDownAnimationText);
        countDownAnimationText.Text = "";
        for (var second = 0; second < 3; second++)
            sequence.At(second, CountOn);
        return sequence;
    }

    void CountOn()
    {
        OnReduceCountDownAnimationText();
        Beat(from: 1.7f);
    }

    /// <summary>
    /// Replaces the countdown's numbers with "FIGHT!". The numbers start large and shrink, but this word fills the screen's width, so it starts small
    /// and grows.
    /// </summary>
    void AnnounceFight()
    {
        countDownAnimationText.Text = Texts.Get("Panel.Match.Fight");
        Beat(from: 0.4f);
    }

    void Beat(float from)
    {
        countDownAnimationText.LocalScale = new(from);
        countDownAnimationText.ScaleTo(1, 0.35f).Eased(Ease.OutBack);
    }

    Tween EndRound()
    {
        ribbon.LocalScale = crown.LocalScale = winner.LocalScale = roundFinishedTitleText.LocalScale = roundFinishedWinnerText.LocalScale = Vector3.Zero;
        shine.Alpha = shine.LocalAngle = scores.Alpha = 0;
        // Reactivate the table of scores, so that it shows the final result.
        scores.IsActiveSelf = false;
        scores.IsActiveSelf = true;
        // Celebrate even if the player has lost.
        confetti.Rain();
        crowd.Cheer();
        return Change(0, veil, end)
            .At(0.1f, ribbon.ScaleTo(1, 0.45f).Eased(Ease.OutBack))
            .At(0.4f, winner.ScaleTo(SizeOfWinner, 0.4f).Eased(Ease.OutBack))
            .At(0.6f, crown.ScaleTo(1, 0.5f).Eased(Ease.OutBounce))
            .At(0.6f, roundFinishedTitleText.ScaleTo(1, 0.3f))
            .At(0.9f, roundFinishedWinnerText.ScaleTo(1, 0.45f).Eased(Ease.OutBack))
            .At(0.9f, shine.FadeTo(1, 0.6f))
            .At(1.3f, scores.FadeTo(1, FadeSeconds))
            .At(0, shine.TurnTo(120, 7).Eased(Ease.Linear))
            // The screen turns dark before the armies and the battlefield disappear.
            .At(1.8f, veil.FadeTo(1, NightSeconds))
            .At(1.8f + NightSeconds, () => Visuals.AreCovered = true)
            .At(5.2f, clouds.Tween(0, 1, CloudSeconds, value => clouds.Closed = value))
            .At(5.2f + CloudSeconds, () => (veil.Alpha, end.Alpha, confetti.IsActiveSelf) = (0, 0, false));
    }

    static Action Sound(SoundId sound) => () => AudioLocator.GetAudio().PlaySound(sound);
}
