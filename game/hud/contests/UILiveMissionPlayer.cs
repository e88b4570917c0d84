namespace Skirmora.UI;

/// <summary>
/// Hangs over a swarm in a contest: how far the player's own army is, or whose swarm is the golden goat, so that everybody finds it.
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
        isDue = true;
    }

    /// <summary>Scores change in bursts.</summary>
    void IFrame.Frame()
    {
        if (!isDue || Object.GetInParents<SwarmController>() is not { } swarm)
            return;
        isDue = false;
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
        if (progress.Text == text)
            return;
        progress.Text = text;
        progress.PunchScale(0.3f, 0.4f, vibrato: 5);
    }
}
