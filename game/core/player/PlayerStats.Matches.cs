namespace Skirmora;

// Counts events in matches.
public sealed partial class PlayerStats
{
    // The distance of a match is measured from the army's first position to its current one.
    Vector3? firstSwarmCenterPosition;
    float matchWalkDistance;

    readonly Allowance victories = MeasureFalls(), defeats = MeasureFalls();

    /// <summary>
    /// Limits how many beaten or lost armies count: to twice as many as the best armies beat. Otherwise, a cheating master could make armies fall thousands of
    /// times in one round, and spoil the player's tier for good.
    /// </summary>
    static Allowance MeasureFalls() => new(aSecond: 0.05, atOnce: 10);

    static int OwnId => Multiplayer.Client.LocalPlayer.Actor;

    protected override void Activated()
    {
        Hear(NetworkController.OnConnectToRoom, HandleOnConnectToRoom);
        Hear(GameController.OnMatchEnded, HandleOnMatchEnded);
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
        Hear(ConquerObject.OnObjectSuccessfulConquered, HandleOnObjectSuccessfulConquered);
        Hear(LiveMissionController.OnLiveMissionStarted, HandleOnLiveMissionStarted);
        Hear(LiveMissionController.OnLiveMissionFinished, HandleOnLiveMissionFinished);
        Hear(TimeController.OnTickAction, HandleOnTick);
    }

    void HandleOnConnectToRoom()
    {
        if (!MatchRules.Now.IsRanked || NetworkController.Instance is { IsComingBack: true })
            return;
        BattleCount++;
        firstSwarmCenterPosition = null;
        matchWalkDistance = 0;
        foreach (var card in SkillCardController.Instance?.GetCurrentSelectedSkillCards() ?? [])
            if (card.SkillType != ActiveSkillType.None)
                Increase(skillUsages, card.SkillType, 1);
    }

    static uint SecondsOfMatch => (uint)(TimeController.Instance?.Playtime ?? 0);

    void HandleOnMatchEnded()
    {
        if (MatchRules.Now.IsRanked)
            CountMatch(SecondsOfMatch, (uint)matchWalkDistance);
    }

    void CountMatch(uint seconds, uint distance)
    {
        TotalPlaytimeInSeconds += seconds;
        TotalDistanceWalked += distance;
        if (Player.Instance?.CurrentNation?.GetCurrentHero() is { } hero)
            Increase(heroUsageTimes, hero.Id, seconds);
    }

    void HandleOnPlayerKilled(int victimId, int killerId, bool wasPlayer, SwarmController.HitByType hitBy)
    {
        if (!MatchRules.Now.IsRanked)
            return;
        if (victimId == OwnId)
            OwnArmyAnnihilated += defeats.Take(1, Time.Real) ? 1u : 0;
        else if (killerId == OwnId && victories.Take(1, Time.Real))
            Announce("EnemiesAnnihilated", ++EnemiesAnnihilated, Balancing.Instance.EnemiesAnnihilatedCountsForAchievement);
    }

    void HandleOnObjectSuccessfulConquered(int conquerorId, ConquerObject.Type type, Vector3 position, int viewId)
    {
        if (!MatchRules.Now.IsRanked || conquerorId != OwnId)
            return;
        if (type == ConquerObject.Type.TreasureSkill)
            Announce("SkillCardsConquered", ++SkillCardsConquered, Balancing.Instance.SkillCardCountsForAchievement);
        else if (type == ConquerObject.Type.PowerUp)
            PowerupsConquered++;
        else if (type == ConquerObject.Type.Treasure)
            TreasuresConquered++;
    }

    void HandleOnLiveMissionStarted(LiveMissionData mission)
    {
        if (MatchRules.Now.IsRanked)
            LiveMissionsPlayed++;
    }

    void HandleOnLiveMissionFinished(string winnerName, int winnerId)
    {
        if (MatchRules.Now.IsRanked && winnerId == OwnId && winnerName == Multiplayer.Client.Nick)
            Announce("LiveMissionsWon", ++LiveMissionsWon, Balancing.Instance.LiveMissionWonCountsForAchievement);
    }

    void HandleOnTick()
    {
        if (TimeController.Instance is not { IsGameRunning: true } || SwarmGroupController.Instance is not { } army)
            return;
        if (army.GetSwarmCount() < 1)
            return;
        var center = army.GetGroupCenter();
        firstSwarmCenterPosition ??= center;
        matchWalkDistance = Vector3.Distance(firstSwarmCenterPosition.Value, center);
    }

    /// <summary>Counts a potion that the player drank in a match.</summary>
    public void AddPotionEffectUsage(BuffEffect.BuffEffectType type) => Increase(buffEffectUsages, type, 1);

    static void Increase<T>(OrderedDictionary<T, uint> usages, T key, uint by) where T : notnull =>
        usages[key] = usages.GetValueOrDefault(key) + by;

    /// <summary>Adds the gold from a match, and tags the player with the highest threshold reached.</summary>
    public void AddCollectedGold(uint gold)
    {
        TotalCollectedGold += gold;
        var reached = Balancing.Instance.GoldCountsForAchievement.LastOrDefault(count => count <= TotalCollectedGold);
        Announce("TotalCollectedGold", (uint)reached, Balancing.Instance.GoldCountsForAchievement);
    }

    /// <summary>If the count equals one of the thresholds, records it as a tag. Tags decide which messages the player gets.</summary>
    public static void Announce(string tag, uint count, List<int> thresholds)
    {
        if (thresholds.Contains((int)count) && OneSignalController.Instance is { IsOneSignalInit: true } notifications)
            notifications.SendTag(tag, count.ToString());
    }
}
