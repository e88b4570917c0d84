using System.Text.Json.Nodes;

namespace Skirmora.Bench;

/// <summary>Plays rounds as a person of a certain skill would, at the levels that such people have, and shows the results.</summary>
static class People
{
    static readonly Dictionary<string, (Habits Habits, int From, int To)> Known = new()
    {
        ["newcomer"] = (Habits.Slow, 1, 3),
        ["slow"] = (Habits.Slow, 1, 5),
        ["beginner"] = (Habits.Beginner, 1, 5),
        ["middling"] = (Habits.Middling, 5, 15),
        ["good"] = (Habits.Good, 20, 20),
    };

    /// <summary>Seconds at which the size of all armies is noted.</summary>
    static readonly int[] Moments = [10, 20, 40, 60, 120, 300];

    /// <param name="SecondsOnTop">For how many seconds no more than one army was larger.</param>
    /// <param name="Goal">How much of the quest's goal the player has reached, from 0 to 1.</param>
    /// <param name="Own">The player's soldiers at each moment.</param>
    /// <param name="Largest">The largest bot's soldiers at each moment.</param>
    sealed record Round(int Place, int Armies, bool IsWon, uint Score, int Contests, List<LastBlow.Reason> Deaths, int SecondsAlive, int SecondsOnTop, int Best, float Goal, int[] Own, int[] Largest);

    /// <param name="extras">A level for all rounds, and then the ids of what the player has: cards, the skill of a hero, the quest's goal.</param>
    public static void Play(int count, string who, string[] extras)
    {
        Log.Level = LogLevel.Error;
        var (habits, from, to) = Known[who];
        if (extras is [var level, ..])
            from = to = int.Parse(level);
        var rounds = Enumerable.Range(1, count).Select(seed => PlayRound(seed, from + seed % (to - from + 1), habits, extras.Skip(1))).ToList();
        var trios = rounds.Chunk(3).Where(three => three.Length == 3).ToList();
        Console.WriteLine($"""
            place {rounds.Average(round => round.Place):0.00} of {rounds.Average(round => round.Armies):0}, one of the last two {Share(rounds, round => round.Place >= round.Armies - 1)}, score {rounds.Average(round => round.Score):0}, won {Share(rounds, round => round.IsWon)}
            among the first three {Share(rounds, round => round.Place <= 3)}, at least once in three battles {Share(trios, three => three.Any(round => round.Place <= 3))}
            won a contest {Share(rounds, round => round.Contests > 0)}, in the mean {rounds.Average(round => round.Contests):0.0}
            one of the two largest armies for half a minute {Share(rounds, round => round.SecondsOnTop >= 30)}, at best {rounds.Average(round => round.Best):0} soldiers
            deaths {rounds.Average(round => round.Deaths.Count):0.0}, one in {rounds.Sum(round => round.SecondsAlive) / Math.Max(1, rounds.Sum(round => round.Deaths.Count))} s of life
            the quest's goal takes {1 / rounds.Average(round => round.Goal):0.0} battles
            """);
        var deaths = rounds.SelectMany(round => round.Deaths).ToList();
        Console.WriteLine($"fell to {string.Join(", ", deaths.CountBy(why => why).OrderByDescending(why => why.Value).Select(why => $"{why.Key} {Share(deaths, death => death == why.Key)}"))}");
        for (var i = 0; i < Moments.Length; i++)
            Console.WriteLine($"after {Moments[i],3} s {rounds.Average(round => round.Own[i]),4:0} soldiers, the largest bot has {rounds.Average(round => round.Largest[i]),4:0}");
    }

    static void Prepare(IEnumerable<string> things)
    {
        Fairness.Prepare(buys: true);
        var cards = SkillCardController.Instance!;
        foreach (var thing in things)
            if (MissionController.Instance!.GetAllMissionsForOverview().Find(goal => goal.MissionID == thing) is { } goal)
                MissionController.Instance.LoadValues(new() { ["BattleQuest"] = new JsonArray(goal.Save()) });
            else if (cards.GetHeroSkillDataById(int.Parse(thing)) is { Id: > 0 } skill)
                Lead(Player.Instance!.CurrentNation!.GetHeroByID((int)skill.SkillType)!, skill);
            else
            {
                cards.AddSkillCardToInventory(int.Parse(thing), amount: 1, refillHealth: true);
                cards.AddSkillToSelection(cards.GetSkillDataById(int.Parse(thing)));
            }
    }

    static void Lead(Hero hero, ActiveSkillData skill)
    {
        hero.SetBought();
        CurrencyGlobe.AddGlobes(skill.ManaCost);
        Leadership.Summon(hero, skill.Stars);
    }

    static string Share<T>(List<T> all, Func<T, bool> holds) => $"{(float)all.Count(holds) / Math.Max(1, all.Count):0 %}";

    static Round PlayRound(int seed, int level, Habits habits, IEnumerable<string> things)
    {
        Rounds.Start(seed, level, () => Prepare(things), isPerson: true);
        var (own, person, goal) = (SwarmGroupController.Instance!, new Person(habits), MissionController.Instance!.GetCurrentMission());
        var bots = SwarmsController.Instance!.GetAllSwarmGroups().Where(army => army != own).ToList();
        var (contests, alive, onTop, best, sizes, largest) = (0, 0, 0, 0, new int[Moments.Length], new int[Moments.Length]);
        var deaths = new List<LastBlow.Reason>();
        SwarmGroupController.OnPlayerKilled.Add(CountDeath);
        LiveMissionController.OnLiveMissionFinished.Add(CountContest);
        for (var seconds = 1; GameController.Instance!.CurrentMatch == GameController.MatchState.Running; seconds++)
        {
            for (var steps = (int)(1 / Time.Step); steps > 0; steps--)
            {
                person.Step();
                App.Frame();
            }
            var size = own.GetGroupBoidCount();
            best = Math.Max(best, size);
            alive += own.IsAlive() ? 1 : 0;
            onTop += own.IsAlive() && bots.Count(bot => bot.GetGroupBoidCount() > size) < 2 ? 1 : 0;
            if (Array.IndexOf(Moments, seconds) is >= 0 and var moment)
                (sizes[moment], largest[moment]) = (size, bots.Max(bot => bot.GetGroupBoidCount()));
        }
        SwarmGroupController.OnPlayerKilled.Remove(CountDeath);
        LiveMissionController.OnLiveMissionFinished.Remove(CountContest);
        var table = LeaderboardController.Instance!;
        return new(table.CalcCurrentPlayerRank(), bots.Count + 1, table.HasPlayerWonRound, table.GetScoreOfPlayer(own.GetGroupID()), contests, deaths, alive, onTop, best, goal?.Progress ?? 0, sizes, largest);

        void CountDeath(int victim, int killer, bool isPlayer, SwarmController.HitByType hit)
        {
            if (victim == own.GetGroupID())
                deaths.Add(LastBlow.Instance!.Why);
        }

        void CountContest(string winner, int winnerId) => contests += winnerId == own.GetGroupID() ? 1 : 0;
    }
}
