namespace Skirmora.UI;

/// <summary>
/// Hangs over a swarm in a contest: how far the player's own army is, or whose swarm is the golden goat, so that everybody finds it.
/// A newcomer sees the same of the first goals.
/// </summary>
public sealed class UILiveMissionPlayer : Widget, IFrame
{
    readonly Image emblem = new() { Size = new(52, 52) };
    readonly Caption progress = new("", 34) { Place = new(42, 0), Size = new(80, 42), Align = Spot.Left, Color = Tone.Gold };
    readonly Element marker = new("contest") { IsActiveSelf = false };
    bool isDue;

    protected override Element Compose()
    {
        marker.Children.Add(emblem);
        marker.Children.Add(progress);
        return new("marker") { Children = { marker } };
    }

    protected override void Activated()
    {
        Hear(LiveMissionController.OnLiveMissionStarted, mission => isDue = true);
        Hear(LiveMissionController.OnLiveMissionFinished, (winnerName, winnerId) => isDue = true);
        Hear(LiveMissionScore.OnLiveMissionScoreChanged, scores => isDue = true);
        if (TutorialController.IsInTutorial)
            foreach (var news in (Signal<Mission>[])[MissionController.OnMissionCreated, MissionController.OnMissionUpdate, MissionController.OnMissionComplete])
                Hear(news, mission => isDue = true);
        isDue = true;
    }

    /// <summary>Scores change in bursts.</summary>
    void IFrame.Frame()
    {
        if (!isDue || Object.GetInParents<SwarmController>() is not { } swarm)
            return;
        isDue = false;
        if (TutorialController.IsInTutorial)
            ShowGoal(swarm.IsOwnPlayerSwarm ? MissionController.Instance?.GetCurrentMission() : null);
        else
            ShowContest(swarm);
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
        var isGoat = contest is LiveMissionGoldenGoat goat && goat.CurrentGoldGoatPlayerId == swarm.GetGroupId();
        var text = contest is not (null or LiveMissionGoldenGoat) && swarm.IsOwnPlayerSwarm ? ContestTexts.Standing(contest) : "";
        marker.IsActiveSelf = isGoat || text != "";
        if (contest == null || !marker.IsActiveSelf)
            return;
        emblem.Picture = SpritePool.Instance.GetLiveMissionSprite(contest.LiveMissionType);
        // Over the name of another player there is room for a large one.
        emblem.LocalScale = new(isGoat ? 1.5f : 1);
        emblem.Place = !isGoat ? new(-30, 0) : swarm.IsOwnPlayerSwarm ? new(0, 14) : new(0, 56);
        Show(text);
    }

    void Show(string text)
    {
        if (progress.Text == text)
            return;
        progress.Text = text;
        progress.PunchScale(0.3f, 0.4f, vibrato: 5);
    }
}
