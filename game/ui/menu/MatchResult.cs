namespace Skirmora.UI;

/// <summary>Pays the player for a match, and shows the result once nothing covers the screen.</summary>
public sealed class MatchResult : Widget
{
    readonly MatchResultPanel panel = new(GoOn);

    protected override Element Compose() => new("Match result") { Stretch = Vector2.One, Children = { panel } };

    protected override void Activated()
    {
        panel.Begin(Level.PlayerLevel, Level.GetLevelProgress());
        if (GameController.Instance is { } game)
            Run(Present(Pay(game)));
    }

    /// <summary>Upgrades that have run out with the match are offered in the forge.</summary>
    static void GoOn()
    {
        if (UpgradeController.Instance is { PriceOfRentals: > 0 })
            MainUIController.Instance?.OpenScreen(GameScreen.Forge, true);
        else
            MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);
    }

    IEnumerator<Wait> Present(MatchOutcome outcome)
    {
        while (LogoAnimationCanvas.Instance is { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle })
            yield return Wait.Seconds(0.1f);
        panel.Present(outcome, Level.PlayerLevel, Level.GetLevelProgress());
    }

    /// <summary>Turns the points into gold and XP, adds what was collected, and leaves nothing to be paid again.</summary>
    internal static MatchOutcome Pay(GameController game)
    {
        var points = game.GamePoints;
        var xp = (int)MathF.Round(points * Balancing.Instance.EndlessPointToXp);
        Player.Instance?.AddReward(new(RewardType.XP, xp));
        xp += game.SetGameXpResults();

        if (points > 0)
            PlayerStats.Instance?.TotalCollectedGold += (uint)game.GoldCollectedInSession;
        var gold = game.GoldCollectedInSession + game.BonusGoldCollectedInSession
            + (int)MathF.Round(points * Balancing.Instance.EndlessPointToGold);
        Player.Instance?.AddReward(new(RewardType.Gold, gold));

        game.GamePoints = 0;
        game.GoldCollectedInSession = game.BonusGoldCollectedInSession = game.XpGetSession = game.BonusXpGetSession = 0;
        SaveController.Instance?.Save();
        return Tell(game, (int)points, gold, xp);
    }

    static MatchOutcome Tell(GameController game, int points, int gold, int xp)
    {
        // After a new start of the program only the points are known.
        int? place = game is { GameCanceled: false, CurrentRank: >= 1 } ? game.CurrentRank : null;
        var title = game switch
        {
            { GameCanceled: true, WasCutOff: true } => "Panel.ConnectionLost",
            { GameCanceled: true } => "Result.Left",
            _ => place == 1 ? "Result.Won" : "Result.Title",
        };
        var winner = place == null ? "" : Helpers.GetPlayerNameWithoutId(game.PlayerOfTheMatch?.Nick ?? "");
        return new(title, winner, place, points, gold, xp, (int)game.WinnersPoints, TreasureChestController.Instance?.GetNumberOfUnlockedChests() ?? 0);
    }
}
