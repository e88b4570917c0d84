namespace Skirmora.UI;

/// <summary>Tells the player who thinks of leaving the battle how many points are made, and how many win it. Its object is the text.</summary>
public sealed class GuiLeaveGame : Component
{
    protected override void Activated()
    {
        Hear(GameController.OnGamePointsChanged, HandleOnGamePointsChanged);
        Show(GameController.Instance?.GamePoints ?? 0);
    }

    /// <summary>The battle goes on while the player thinks.</summary>
    void HandleOnGamePointsChanged(uint total, LeaderboardController.PointIncreaseSource source) => Show(total);

    void Show(uint total)
    {
        var points = $"{total}";
        if (!Balancing.Instance.IsEndless)
            points += $"/{Balancing.Instance.PointsNeededToWinRound}";
        ((Label)Object).Text = Texts.Get("Points").Replace("[value]", points);
    }
}
