namespace Skirmora.UI;

/// <summary>Tells the player who thinks of leaving the battle how many points are made, and how many win it.</summary>
public sealed class GuiLeaveGame : Widget
{
    readonly Label points = new() { Size = new(600, 54), FontSize = 44, Color = Tone.Ink };

    protected override Element Compose() => points;

    protected override void Activated()
    {
        Hear(GameController.OnGamePointsChanged, HandleOnGamePointsChanged);
        Show(GameController.Instance?.GamePoints ?? 0);
    }

    /// <summary>The battle goes on while the player thinks.</summary>
    void HandleOnGamePointsChanged(uint total, LeaderboardController.PointIncreaseSource source) => Show(total);

    void Show(uint total)
    {
        var made = $"{total}";
        if (!MatchRules.Now.IsEndless)
            made += $"/{Balancing.Instance.PointsNeededToWinRound}";
        points.Text = Texts.Get("Points").Replace("[value]", made);
    }
}
