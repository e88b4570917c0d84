namespace Skirmora.UI;

/// <summary>
/// The contest strip, with the contest's goal, the armies' progress, the time left and the pot. Between contests, it shows the time until the next
/// one, and the pot that is left over.
/// </summary>
public sealed class UILiveMission : Widget, IFrame
{
    /// <summary>For this many seconds at the end, the time is red and pulses.</summary>
    const int LastSeconds = 10;

    static readonly Color Urgent = Color.Of(0xFF5A46);

    readonly Image emblem = new() { Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(44, 0), Size = new(112, 112) };
    readonly Caption goal = new("", 30) { Anchor = Spot.TopLeft, Align = Spot.Left, Place = new(106, -5), Size = new(390, 36) };
    readonly Caption standing = new("", 28) { Anchor = Spot.TopRight, Align = Spot.Right, Place = new(-296, -4), Size = new(150, 34), Color = Tone.Gold };
    readonly Caption time = new("", 42) { Anchor = Spot.Right, Place = new(-158, 4), Size = new(116, 48) };
    readonly Caption pauseTime = new("", 34) { Anchor = Spot.Left, Place = new(316, 3), Size = new(84, 40) };
    readonly Caption pausePot = new("", 30) { Anchor = Spot.Right, Place = new(-18, 3), Size = new(80, 36), Color = Tone.Gold };
    readonly Image pauseTrophy = new(Signs.Points) { Anchor = Spot.Right, Place = new(-104, 2), Size = new(36, 36) };
    readonly Image contest, pause;
    bool isDue;

    public UILiveMission()
    {
        contest = new("panel/night")
        {
            Anchor = Spot.Top,
            Size = new(930, 90),
            Components = { new BattleSign(SignRank.Panel) },
            Children =
            {
                new UILiveMissionScoreRace { Element = { Anchor = Spot.BottomLeft, Place = new(106, 14) } },
                emblem, goal, standing, time,
                new UILiveMissionPotPoints { Element = { Anchor = Spot.Right, Place = new(-16, 4) } },
            },
        };
        pause = new("panel/tip")
        {
            Anchor = Spot.Top,
            Size = new(430, 52),
            Components = { new BattleSign(SignRank.Panel) },
            Children =
            {
                new Image(Signs.Contest) { Anchor = Spot.Left, Place = new(14, 2), Size = new(38, 38) },
                new Caption("", 28) { Anchor = Spot.Left, Align = Spot.Left, Place = new(60, 3), Size = new(250, 36) }.Says("LiveMission.NextIn"),
                pauseTime, pauseTrophy, pausePot,
            },
        };
    }

    /// <summary>Whether the strip still says what it said, so that no contest shows up before it is announced.</summary>
    static bool MustWait => UIInGameTopBarPanelHandler.Instance is { HasNews: true };

    protected override Element Compose() => new("contest") { Anchor = Spot.Top, Size = new(930, 90), Children = { contest, pause } };

    protected override void Created()
    {
        HearWhenOn(LiveMissionController.OnLiveMissionStarted, mission => isDue = true);
        HearWhenOn(LiveMissionController.OnLiveMissionFinished, (winnerName, winnerId) => isDue = true);
        HearWhenOn(LiveMissionScore.OnLiveMissionScoreChanged, scores => isDue = true);
        HearWhenOn(LiveMissionController.OnLiveMissionTimerTicked, HandleOnLiveMissionTimerTicked);
    }

    protected override void Activated()
    {
        (contest.IsActiveSelf, pause.IsActiveSelf, isDue) = (false, false, true);
        if (LiveMissionController.Instance is { CurrentLiveMission: var mission } contests)
            ShowTime(mission == null ? contests.GetTimeTillNextLiveMission() : contests.GetTimeLeftInMission(), isPause: mission == null);
    }

    /// <summary>Updates at most once per frame, because scores change in bursts.</summary>
    void IFrame.Frame()
    {
        if (!isDue || MustWait)
            return;
        isDue = false;
        var mission = LiveMissionController.Instance?.CurrentLiveMission;
        contest.IsActiveSelf = mission != null;
        if (mission == null)
            return;
        pause.IsActiveSelf = false;
        emblem.Picture = SpritePool.Instance.GetLiveMissionSprite(mission.LiveMissionType);
        (goal.Text, standing.Text) = (ContestTexts.Goal(mission), ContestTexts.Standing(mission));
    }

    /// <summary>Shows a pot that nobody has won. It is added to the next contest's pot.</summary>
    void ShowPotOfPause(int pot)
    {
        pause.Size = new(pot > 0 ? 556 : 420, 52);
        pauseTrophy.IsActiveSelf = pausePot.IsActiveSelf = pot > 0;
        pausePot.Text = Phrase.Of($"{pot}");
    }

    void HandleOnLiveMissionTimerTicked(TimeSpan left, bool isPause)
    {
        if (MustWait)
            return;
        var text = ShowTime(left, isPause);
        text.CompleteTweens();
        if (left.TotalSeconds < LastSeconds)
            text.PunchScale(0.25f, 0.4f, vibrato: 5);
    }

    /// <summary>Shows the time left, and returns the label that contains it.</summary>
    Caption ShowTime(TimeSpan left, bool isPause)
    {
        var seconds = Math.Max(0, (int)left.TotalSeconds);
        // Hide the time at zero, because the master may start the next contest late.
        pause.IsActiveSelf = isPause && seconds > 0 && LiveMissionController.FitsIntoRound(seconds);
        ShowPotOfPause(LiveMissionController.Instance?.GetCurrentScorePot() ?? 0);
        var text = isPause ? pauseTime : time;
        text.Text = Phrase.Of($"{seconds / 60}:{seconds % 60:00}");
        text.Color = seconds < LastSeconds ? Urgent : Color.White;
        return text;
    }
}
