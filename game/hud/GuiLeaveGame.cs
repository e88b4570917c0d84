using Skirmora.SwarmLogic;

namespace Skirmora.UI;

/// <summary>Tells the player who thinks of leaving the battle how many points are made, and how many win it. Its object is the text.</summary>
public sealed class GuiLeaveGame : Component
{
    protected override void Activated()
    {
        var points = $"{GameController.Instance?.GamePoints ?? 0}";
        if (!Balancing.Instance.IsEndless)
            points += $"/{Balancing.Instance.PointsNeededToWinRound}";
        ((Label)Object).Text = Texts.Get("Points").Replace("[value]", points);
    }
}
