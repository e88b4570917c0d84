namespace Skirmora.UI;

/// <summary>Shows a player who is about to leave the battle how many points they have, and how many are needed to win.</summary>
public sealed class GuiLeaveGame : Widget
{
    readonly Label points = new() { Size = new(600, 54), FontSize = 44, Color = Tone.Ink };

    protected override Element Compose() => points;

    protected override void Activated()
    {
        Hear(GameController.OnGamePointsChanged, HandleOnGamePointsChanged);
        Show(GameController.Instance?.GamePoints ?? 0);
    }

    /// <summary>Updates the points, because the battle goes on while the player decides.</summary>
    void HandleOnGamePointsChanged(uint total, LeaderboardController.PointIncreaseSource source) => Show(total);

    void Show(uint total)
    {
        var made = MatchRules.Now.IsEndless ? Phrase.Of($"{total}") : Phrase.Of($"{total}/{Balancing.Instance.PointsNeededToWinRound}");
        points.Text = Texts.Get("Points").Replace("[value]", made);
    }
}
