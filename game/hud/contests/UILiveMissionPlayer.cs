namespace Skirmora.UI;

/// <summary>
/// A sign above a swarm. It shows the progress of the player's army in a contest or towards a newcomer's first goals, and marks the golden goat and the
/// army being hunted.
/// </summary>
public sealed class UILiveMissionPlayer : Widget, IFrame
{
    /// <summary>
    /// How far the sign may move to make room for others, in units. The sign of the player's own army would cover the soldiers if it moved farther.
    /// It can hide instead, because the strip at the top of the screen shows the same information.
    /// </summary>
    const float OwnReach = 60, Reach = 200;

    readonly Image emblem = new() { Size = new(52, 52) };
    readonly Caption progress = new("", 34) { Place = new(42, 0), Size = new(80, 42), Align = Spot.Left, Color = Tone.Gold };
    readonly Element marker = new("contest") { IsActiveSelf = false };
    readonly BattleSign sign = new(SignRank.News);
    bool isDue, isHunted, isOwnFirst;

    protected override Element Compose()
    {
        marker.Components.Add(sign);
        marker.Children.Add(emblem);
        marker.Children.Add(progress);
        return new("marker") { Children = { marker } };
    }

    protected override void Created()
    {
        base.Created();
        HearWhenOn(LiveMissionController.OnLiveMissionStarted, mission => isDue = true);
        HearWhenOn(LiveMissionController.OnLiveMissionFinished, (winnerName, winnerId) => isDue = true);
        HearWhenOn(LiveMissionScore.OnLiveMissionScoreChanged, scores => isDue = true);
    }

    protected override void Activated()
    {
        if (!MatchRules.Now.IsWholeRound)
            foreach (var news in (Signal<Mission>[])[MissionController.OnMissionCreated, MissionController.OnMissionUpdate, MissionController.OnMissionComplete])
                Hear(news, mission => isDue = true);
        isDue = true;
    }

    /// <summary>Updates at most once per frame, because scores change in bursts.</summary>
    void IFrame.Frame()
    {
        if (Object.GetInParents<SwarmController>() is not { } swarm)
            return;
        var before = (isHunted, isOwnFirst);
        isHunted = !swarm.IsOwnPlayerSwarm && EventController.IsHunted(swarm.GetGroupId());
        // Only the first swarm of a split army has the sign, because the halves walk side by side.
        isOwnFirst = swarm.IsOwnPlayerSwarm && SwarmGroupController.Instance?.GetSwarms() is [var first, ..] && first == swarm;
        if (!isDue && before == (isHunted, isOwnFirst))
            return;
        isDue = false;
        sign.Reach = swarm.IsOwnPlayerSwarm ? OwnReach : Reach;
        if (MatchRules.Now.IsWholeRound)
            ShowContest(swarm);
        else
            ShowGoal(isOwnFirst ? MissionController.Instance?.GetCurrentMission() : null);
    }

    void ShowGoal(Mission? goal)
    {
        var text = goal is not { MissionMode: MissionMode.Tutorial } || goal.IsDone() ? "" : UITutorialMission.Standing(goal);
        marker.IsActiveSelf = text != "";
        emblem.Place = new(-30, 0);
        emblem.Picture = SpritePool.Instance.GetTutorialMissionSprite(goal?.MissionID ?? "");
        Show(text);
    }

    void ShowContest(SwarmController swarm)
    {
        var contest = LiveMissionController.Instance?.CurrentLiveMission;
        var isGoat = contest?.IsAbout(swarm.GetGroupId()) == true;
        var text = contest != null && !ContestRules.Now.HasGoldenGoat && isOwnFirst ? ContestTexts.Standing(contest) : "";
        marker.IsActiveSelf = isGoat || isHunted || text != "";
        if (!marker.IsActiveSelf)
            return;
        emblem.Picture = isGoat || !isHunted ? SpritePool.Instance.GetLiveMissionSprite(contest!.LiveMissionType) : Pictures.Find(HeadHuntNews.Sign);
        // There is room for a larger emblem above another player's name.
        emblem.LocalScale = new(swarm.IsOwnPlayerSwarm ? 1 : 1.5f);
        emblem.Place = text != "" ? new(-30, 0) : swarm.IsOwnPlayerSwarm ? new(0, 14) : new(0, 56);
        Show(text);
    }

    void Show(string text)
    {
        if (progress.Text == text)
            return;
        progress.Text = text;
        progress.CompleteTweens();
        progress.PunchScale(0.3f, 0.4f, vibrato: 5);
    }
}
