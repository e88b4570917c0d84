namespace Skirmora;

/// <summary>Keeps a match exciting: when bots lead by too much they all get easier, and harder when a player does. There is one in each battle.</summary>
public sealed class AiDirector : Component
{
    IReadOnlyDictionary<RoomPlayer, PlayerScore> currentLeaderboard = new Dictionary<RoomPlayer, PlayerScore>();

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

    void HandleOnLeaderboardChanged(IReadOnlyDictionary<RoomPlayer, PlayerScore> leaderboard) => currentLeaderboard = leaderboard;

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
        var hasBots = currentLeaderboard.Values.Any(row => row.IsBot);
        if (!hasBots || !tuning.UseDynamicAiDifficulty || MatchRules.Now.DoBotsSpar)
            return;
        var lead = (int)GetBestPlayerScore(isBot: false) - (int)GetBestPlayerScore(isBot: true);
        var isHarder = lead >= 0;
        var threshold = isHarder ? tuning.BestPlayerScoreLeadToBuffAi : tuning.BestPlayerScoreDeficitToNerfAi;
        var isDue = Math.Abs(lead) >= threshold;
        Log.Debug($" ### AiDirector: Tick | {(isHarder ? "Human" : "Bot")} leading with {Math.Abs(lead)}/{threshold} pts, "
            + (isDue ? $"{(isHarder ? "increasing" : "lowering")} AiStrength now! ###" : "no AiStrength changed! ###"));
        if (isDue)
            AdjustAiDifficulty(isHarder);
    }

    uint GetBestPlayerScore(bool isBot) =>
        currentLeaderboard.Values.Where(row => row.IsBot == isBot).Select(row => row.Score).DefaultIfEmpty().Max();

    /// <summary>Each bot moves by one step from its own strength.</summary>
    static void AdjustAiDifficulty(bool increase)
    {
        foreach (var army in SwarmsController.Instance?.GetAllSwarmGroups() ?? [])
            if (!army.IsPlayerGroup())
                army.AiVision.BalanceAiDifficulty(increase);
    }
}
