namespace Skirmora;

/// <summary>Keeps a battle exciting: makes all bots weaker if a bot is too far ahead, and stronger if a player is.</summary>
public sealed class AiDirector : Component
{
    Dictionary<RoomPlayer, PlayerScore> currentLeaderboard = [];

    protected override void Activated()
    {
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
        Hear(LeaderboardController.OnLeaderboardChanged, HandleOnLeaderboardChanged);
        Hear(Multiplayer.OnMasterChanged, HandleOnMasterChanged);
    }

    void HandleOnMatchCountdownEnded(bool afterRespawn)
    {
        if (Multiplayer.Client.Room.IsMaster)
            StartTicking();
    }

    void HandleOnRoundFinished(RoomPlayer winner) => StopTicking();

    void HandleOnLeaderboardChanged(Dictionary<RoomPlayer, PlayerScore> leaderboard) => currentLeaderboard = leaderboard;

    void HandleOnMasterChanged(RoomPlayer master)
    {
        if (Multiplayer.Client.Room.IsMaster)
            StartTicking();
        else
            StopTicking();
    }

    void StartTicking()
    {
        if (IsPending(TickAiDirector))
            return;
        Log.Debug(" ### AiDirector: Start Ticking ### ");
        Every(Balancing.Instance.AiDirectorTickInSeconds, TickAiDirector, Balancing.Instance.AiDirectorFirstTickDelay);
    }

    void StopTicking()
    {
        Log.Debug(" ### AiDirector: Stop Ticking ### ");
        Cancel(TickAiDirector);
    }

    void TickAiDirector()
    {
        var tuning = Balancing.Instance;
        if (!tuning.UseDynamicAiDifficulty || MatchRules.Now.DoBotsSpar || GetBestPlayerScore(isBot: true) is not { } ofBots)
            return;
        var lead = (int)(GetBestPlayerScore(isBot: false) ?? 0) - (int)ofBots;
        var isHarder = lead >= 0;
        var threshold = isHarder ? tuning.BestPlayerScoreLeadToBuffAi : tuning.BestPlayerScoreDeficitToNerfAi;
        var isDue = Math.Abs(lead) >= threshold;
        Log.Debug($" ### AiDirector: Tick | {(isHarder ? "Human" : "Bot")} leading with {Math.Abs(lead)}/{threshold} pts, {(
            !isDue ? "no AiStrength changed" : isHarder ? "increasing AiStrength now" : "lowering AiStrength now")}! ###");
        if (isDue)
            AdjustAiDifficulty(isHarder);
    }

    /// <summary>The highest score among all bots or all players; null if there are none.</summary>
    uint? GetBestPlayerScore(bool isBot)
    {
        uint? best = null;
        foreach (var (_, row) in currentLeaderboard)
            if (row.IsBot == isBot && (best == null || row.Score > best))
                best = row.Score;
        return best;
    }

    /// <summary>Moves each bot's difficulty by one step.</summary>
    static void AdjustAiDifficulty(bool increase)
    {
        foreach (var army in SwarmsController.Instance?.GetAllSwarmGroups() ?? [])
            if (!army.IsPlayerGroup())
                army.AiVision.BalanceAiDifficulty(increase);
    }
}
