namespace Skirmora.UI;

/// <summary>The player's points in the match, and how many more are needed to win it, in the colour of the player's army.</summary>
public sealed class PointsWidget : Widget
{
    const float Delay = 0.25f, CountTime = 0.25f;

    /// <summary>The maximum number of seconds to wait until flying points arrive.</summary>
    const float LongestFlight = 8;

    static readonly Color Gain = Color.Of(0x9BF03C);

    readonly Caption points = new("0", 50) { Anchor = Spot.Left, Pivot = Spot.Right, Align = Spot.Right, Place = new(184, 6), Size = new(118, 54) };
    readonly Caption goal = new("", 28) { Anchor = Spot.Left, Align = Spot.Left, Place = new(188, 1), Size = new(96, 36) };
    readonly Image progress = new() { Stretch = Vector2.One, Fill = 0 };
    float lastPoints;
    Tween? counting;

    Action Landed => field ??= CountAll;

    protected override Element Compose() => new Image("panel/night")
    {
        Size = new(300, 78),
        Children =
        {
            new Image(Signs.Points) { Anchor = Spot.Left, Place = new(12, 5), Size = new(52, 52) },
            points,
            goal,
            new Track { Children = { progress } },
            new Element("target") { Anchor = Spot.Left, Place = new(38, 5), Components = { new UiTweenTarget(TweenTargetType.GamePoints) } },
            new XpWidget { Element = { Anchor = Spot.Bottom } },
        },
    };

    protected override void Created()
    {
        HearWhenOn(GameController.OnGamePointsChanged, HandleOnGamePointsChanged);
        HearWhenOn(UILiveMissionAnnouncer.OnGamePointsFlyingAnimationComplete, Landed);
    }

    protected override void Activated()
    {
        goal.Text = MatchRules.Now.IsEndless ? "" : Phrase.Of($"/{Balancing.Instance.PointsNeededToWinRound}");
        Show(GameController.Instance?.GamePoints ?? 0);
    }

    protected override void Deactivated()
    {
        Cancel(Landed);
        Object.StopTweens();
        Settle();
    }

    /// <summary>Finishes the animation of the last gain.</summary>
    void Settle()
    {
        counting?.Stop();
        points.StopTweens();
        (points.LocalScale, points.Color) = (Vector3.One, Color.White);
    }

    /// <summary>Shows new points at once. Only a contest's pot is added later, when the flying trophies arrive.</summary>
    void HandleOnGamePointsChanged(uint total, PointIncreaseSource source)
    {
        if (source == PointIncreaseSource.LiveMission && !IsPending(Landed))
            After(LongestFlight, Landed);
        if (!IsPending(Landed))
            Count(total);
    }

    void CountAll()
    {
        Cancel(Landed);
        Count(GameController.Instance?.GamePoints ?? 0);
    }

    void Count(uint total)
    {
        Settle();
        counting = Object.Tween(this, lastPoints, total, CountTime, static (widget, total) => widget.Show(total)).Eased(Ease.InOutSine).After(Delay);
        if (total <= lastPoints)
            return;
        points.PunchScale(0.25f, 0.4f, vibrato: 5).After(Delay);
        points.TintTo(Gain, CountTime).After(Delay);
        points.TintTo(Color.White, 0.2f).After(Delay + CountTime + 0.3f);
    }

    void Show(float total)
    {
        lastPoints = total;
        points.Text = Phrase.Of($"{(uint)total}");
        progress.Fill = total / Balancing.Instance.PointsNeededToWinRound;
        progress.Color = SwarmGroupController.Instance?.GroupColor ?? Color.White;
    }
}
