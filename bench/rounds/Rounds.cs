namespace Skirmora.Bench;

/// <summary>Plays whole offline rounds without a window, with a bot in the player's place too, and shows how the bots did.</summary>
static class Rounds
{
    /// <summary>At this level heroes lead armies, and use their skills.</summary>
    const int UsualLevel = 12;

    /// <summary>How many times each contest was played and won, and the points it brought.</summary>
    static readonly SortedDictionary<LiveMissionType, (int Played, int Won, int Points)> Contests = [];

    /// <param name="strengths">Given to the armies in turn, for the whole round. If there are none, the game chooses the strengths as usual.</param>
    public static void Play(int count, AiStrength[] strengths)
    {
        Log.Level = LogLevel.Error;
        var rounds = Enumerable.Range(1, count).Select(seed => PlayRound(seed, strengths)).ToList();
        var all = rounds.SelectMany(round => round).ToList();
        var winners = rounds.Select(round => round.Max(army => army.Score)).ToList();
        Console.WriteLine("strength  armies  score  deaths  fights  soldiers  units/s  hero  potions");
        foreach (var group in all.GroupBy(army => army.Strength).OrderBy(group => group.Key))
            Console.WriteLine($"{group.Key,-8} {group.Count(),7} {group.Average(army => army.Score),6:0} {group.Average(army => army.Deaths),7:0.0}"
                + $" {group.Average(army => army.Fights),7:0} {group.Sum(army => army.SoldierSeconds) / group.Sum(army => army.SecondsAlive),9}"
                + $" {group.Sum(army => army.Walked) / group.Sum(army => army.SecondsAlive),8:0.0} {group.Average(army => army.HeroUses),5:0.0} {group.Average(army => army.Potions),8:0.0}");
        foreach (var group in all.GroupBy(army => army.Hero).OrderBy(group => group.Key))
            Console.WriteLine($"{group.Key,-16} {group.Count(),4} armies, score {group.Average(army => army.Score),5:0}, skill used {group.Average(army => army.HeroUses),4:0.0} times, never by {group.Count(army => army.HeroUses == 0)}");
        foreach (var type in Enum.GetValues<ConquerObject.Type>().Skip(1))
            Console.WriteLine($"{type,-16} {all.Average(army => army.Conquests.Count(won => won == type)),5:0.0} conquered by an army");
        foreach (var type in Enum.GetValues<PowerUp.PowerUpType>().Skip(1))
            Console.WriteLine($"{type,-16} {all.Average(army => army.PowerUps.Count(used => used == type)),5:0.0} used by an army, never by {all.Count(army => !army.PowerUps.Contains(type))}");
        foreach (var (type, contest) in Contests)
            Console.WriteLine($"{type,-16} {contest.Played,4} times, won {contest.Won,4} times, for {contest.Points / Math.Max(1, contest.Won),5} points");
        Console.WriteLine($"""

            never moved: {all.Count(army => army.Walked < 100)}, never fought: {all.Count(army => army.Fights == 0)}
            never conquered anything: {all.Count(army => army.Conquests.Count == 0)}
            never beaten: {all.Count(army => army.Deaths == 0)}, beaten and never back: {all.Count(army => army.IsMissing)}, too late to return: {all.Count(army => army.Deaths > 0 && army.Returns == 0 && !army.IsMissing)}
            longest stop at a border or an obstacle: {all.Max(army => army.LongestStop):0} s
            winner's score: {winners.Average(score => score):0}, won by points: {winners.Count(score => score >= Balancing.Instance.PointsNeededToWinRound)}
            """);
    }

    static List<ArmyRecord> PlayRound(int seed, AiStrength[] strengths)
    {
        Start(seed);
        var armies = SwarmsController.Instance!.GetAllSwarmGroups();
        if (strengths.Length > 0)
            Deal(seed, strengths, armies);
        var records = armies.Select(army => new ArmyRecord(army)).ToList();
        SwarmGroupController.OnPlayerKilled.Add(CountDeath);
        SwarmsController.OnEnemyArmyCollision.Add(CountFight);
        LiveMissionController.OnLiveMissionFinished.Add(CountContest);
        ConquerObject.OnObjectSuccessfulConquered.Add(CountConquest);
        PowerUpManager.OnPowerUpUsed.Add(CountPowerUp);
        while (GameController.Instance!.CurrentMatch == GameController.MatchState.Running)
        {
            records.ForEach(record => record.Look());
            Offline.Pass(1);
        }
        SwarmGroupController.OnPlayerKilled.Remove(CountDeath);
        SwarmsController.OnEnemyArmyCollision.Remove(CountFight);
        LiveMissionController.OnLiveMissionFinished.Remove(CountContest);
        ConquerObject.OnObjectSuccessfulConquered.Remove(CountConquest);
        PowerUpManager.OnPowerUpUsed.Remove(CountPowerUp);
        foreach (var row in LeaderboardController.Instance!.GetCurrentLeaderboard().Values)
            Find(row.SwarmGroupID).Score = row.Score;
        return records;

        ArmyRecord Find(int id) => records.Find(record => record.Army.GetGroupID() == id)!;

        void CountDeath(int victim, int killer, bool isPlayer, SwarmController.HitByType hit) => Find(victim).Deaths++;

        static void CountContest(string winner, int winnerId)
        {
            var (controller, isWon) = (LiveMissionController.Instance!, winnerId != LiveMission.NoWinner);
            var (played, won, points) = Contests.GetValueOrDefault(controller.GetCurrentLiveMissionType());
            Contests[controller.GetCurrentLiveMissionType()] =
                (played + 1, won + (isWon ? 1 : 0), points + (isWon ? controller.GetCurrentScorePot() : 0));
        }

        void CountConquest(int army, ConquerObject.Type type, Vector3 place, int id) => Find(army).Conquests.Add(type);

        void CountPowerUp(SwarmGroupController army, PowerUp.PowerUpType powerUp, Vector3 place) => Find(army.GetGroupID()).PowerUps.Add(powerUp);

        void CountFight(SwarmController one, SwarmController other, Vector3 place)
        {
            Find(one.GetGroupId()).Fights++;
            Find(other.GetGroupId()).Fights++;
        }
    }

    /// <summary>Presses the battle button of a fresh profile, and hands the player's army to a bot when the round begins.</summary>
    /// <param name="prepare">Called before the battle begins.</param>
    /// <param name="isPerson">Whether the player's army is left to the caller instead of a bot.</param>
    public static void Start(int seed, int level = UsualLevel, Action? prepare = null, bool isPerson = false)
    {
        Offline.OpenGame(level);
        Dice.SeedAll(seed);
        Offline.Pass(1);
        Leadership.Summon(Player.Instance!.CurrentNation!.GetHeroByID((int)Hero.HeroIds.Vikings_Mjolnar)!, stars: 1);
        prepare?.Invoke();
        Begin(isPerson);
    }

    /// <summary>Starts the next battle, with a bot in the player's place unless a person plays.</summary>
    public static void Begin(bool isPerson = false)
    {
        NetworkController.Instance!.StartBattle();
        while (GameController.Instance!.CurrentMatch != GameController.MatchState.Running)
            Offline.Pass(1);
        // Nobody is watching, so no soldier needs to be drawn.
        Camera.Main?.Object.Destroy();
        SwarmGroupController.Instance!.SetAI(!isPerson);
    }

    /// <summary>
    /// Gives strong and weak bots the same forge and heroes, so that only their play differs. With each new seed, the heroes are shifted by one
    /// army, so that no army always has the same hero.
    /// </summary>
    static void Deal(int seed, AiStrength[] strengths, List<SwarmGroupController> armies)
    {
        Balancing.Instance.UseDynamicAiDifficulty = false;
        var heroes = Player.Instance!.CurrentNation!.Heroes.Keys.ToArray();
        for (var i = 0; i < armies.Count; i++)
        {
            armies[i].UpdateBotDifficulty(strengths[i % strengths.Length]);
            armies[i].LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId(heroes[(i + seed) % heroes.Length], stars: 2));
        }
    }
}
