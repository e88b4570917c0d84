namespace Skirmora;

/// <summary>
/// Keeps a battle exciting: makes all bots weaker while even the best player can't keep up with them, and stronger if a player is too far ahead.
/// </summary>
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
        if (!tuning.UseDynamicAiDifficulty || MatchRules.Now.DoBotsSpar || GetScores(isBot: true) is not { } bots)
            return;
        var player = GetScores(isBot: false)?.Best ?? 0;
        // In every round, one bot gets far ahead of everybody, so only the average one shows who needs help.
        var (lead, deficit) = (player - bots.Best, bots.Average - player);
        Log.Debug($" ### AiDirector: Tick | Human {lead} pts ahead of the best bot, {deficit} pts behind the average one ###");
        if (lead >= tuning.BestPlayerScoreLeadToBuffAi)
            AdjustAiDifficulty(increase: true);
        else if (deficit >= tuning.BestPlayerScoreDeficitToNerfAi)
            AdjustAiDifficulty(increase: false);
        else if (deficit <= 0)
            EndHelp();
    }

    /// <summary>The highest and the average score of all bots or all players; null if there are none.</summary>
    (int Best, int Average)? GetScores(bool isBot)
    {
        var (count, best, sum) = (0, 0, 0);
        foreach (var (_, row) in currentLeaderboard)
            if (row.IsBot == isBot)
                (count, best, sum) = (count + 1, Math.Max(best, (int)row.Score), sum + (int)row.Score);
        return count > 0 ? (best, sum / count) : null;
    }

    /// <summary>Moves each bot's difficulty by one step.</summary>
    static void AdjustAiDifficulty(bool increase)
    {
        foreach (var army in SwarmsController.Instance?.GetAllSwarmGroups() ?? [])
            if (!army.IsPlayerGroup())
                army.AiVision.BalanceAiDifficulty(increase);
    }

    /// <summary>Lets bots that were made easier return to how they usually play, step by step.</summary>
    static void EndHelp()
    {
        foreach (var army in SwarmsController.Instance?.GetAllSwarmGroups() ?? [])
            if (!army.IsPlayerGroup() && army.AiStrength < army.UsualAiStrength)
                army.AiVision.BalanceAiDifficulty(increase: true);
    }
}
