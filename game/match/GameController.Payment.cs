namespace Skirmora;

// The player's rewards for a match.
public sealed partial class GameController
{
    /// <summary>
    /// The most XP that a match can earn, about forty times the usual amount. The server's numbers decide it, and the game would need minutes to
    /// count millions of levels.
    /// </summary>
    const int MostXp = 10_000;

    /// <summary>Whether a match has ended, but the player hasn't received its rewards yet.</summary>
    public bool IsUnpaid => CurrentMatch == MatchState.None && isUnpaid || IsGamePointsFromOldSessionAvailable();

    /// <summary>
    /// Gives the player everything that the match earned, and a reward for each new level. The rewards and the cleared counters are saved together,
    /// so no reward is ever lost or given twice.
    /// </summary>
    public MatchOutcome PayMatch()
    {
        var (points, before) = ((int)GamePoints, LevelMark.Now);
        var xp = (int)Math.Clamp((long)MathF.Round(points * Tuning.EndlessPointToXp) + CalcXp(), 0, MostXp);
        var gold = (int)Math.Clamp((long)GoldCollectedInSession + BonusGoldCollectedInSession + (long)MathF.Round(points * Tuning.EndlessPointToGold), 0, int.MaxValue);
        if (points > 0)
            PlayerStats.Instance?.AddCollectedGold((uint)GoldCollectedInSession);
        Player.Instance?.AddReward(new(RewardType.XP, xp));
        Player.Instance?.AddReward(new(RewardType.Gold, gold));
        var levelUps = RewardLevels(LevelMark.Now.LevelsSince(before));

        isUnpaid = isFinished = false;
        (GamePoints, GoldCollectedInSession, BonusGoldCollectedInSession, XpGetSession, BonusXpGetSession) = (0, 0, 0, 0, 0);
        SaveController.Instance?.Save();
        AnalyticsController.Instance?.LogEvent("MatchFinished", ("Gold", $"{gold}"));
        return Tell(new() { Points = points, LeaguePoints = LeagueController.TakeGain(), Gold = gold, Xp = xp, Before = before, After = LevelMark.Now, LevelUps = levelUps });
    }

    static List<ChestContent> RewardLevels(int count)
    {
        var contents = new List<ChestContent>();
        for (; count > 0; count--)
            if (TreasureChestController.Instance?.GetNewChest(add: false, isTutorialScoreRewardChest: true).GetChosenChestContent() is { } content)
            {
                content.GiveContentToPlayer();
                contents.Add(content);
            }
        return contents;
    }

    MatchOutcome Tell(MatchOutcome gains)
    {
        // If the game has been restarted since the match, the player's place may be unknown.
        int? place = !GameCanceled && CurrentRank >= 1 ? CurrentRank : null;
        return gains with
        {
            Title = this switch
            {
                { GameCanceled: true, WasCutOff: true } => isOffline ? "Result.Interrupted" : "Panel.ConnectionLost",
                { GameCanceled: true } => "Result.Left",
                _ => place == 1 ? "Result.Won" : "Result.Title",
            },
            Place = place,
            Bounty = Bounty,
            Winner = place == null ? "" : Helpers.GetPlayerNameWithoutId(PlayerOfTheMatch?.Nick ?? ""),
            WinnersPoints = (int)WinnersPoints,
        };
    }
}
