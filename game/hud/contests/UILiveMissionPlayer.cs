namespace Skirmora.UI;

/// <summary>
/// Shown above a swarm: the progress of the player's army in a contest, or who is the golden goat or being hunted, so that everybody can find them.
/// Newcomers see their progress towards the first goals here, too.
/// </summary>
public sealed class UILiveMissionPlayer : Widget, IFrame
{
    /// <summary>
    /// How far the sign may move out of the way, in units. That of the player's own army stays above its bar or hides, because the strip of the
    /// contest says the same, and farther away it would cover the soldiers.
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

    /// <summary>Once per frame is enough: scores change in bursts.</summary>
    void IFrame.Frame()
    {
        if (Object.GetInParents<SwarmController>() is not { } swarm)
            return;
        var before = (isHunted, isOwnFirst);
        isHunted = !swarm.IsOwnPlayerSwarm && EventController.IsHunted(swarm.GetGroupId());
        // The halves of a split army walk side by side, and their labels would repeat each other.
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
        var text = goal == null || goal.IsDone() ? "" : UITutorialMission.Standing(goal);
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
        // Above another player's name there is room for a larger emblem.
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
