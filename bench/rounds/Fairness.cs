namespace Skirmora.Bench;

/// <summary>
/// Shows how much difference purchases make. At several levels, a bot as good as the others plays in the player's place: once without any
/// purchases, and once with a hero like theirs and all forge upgrades that the gold from earlier battles pays for.
/// </summary>
static class Fairness
{
    static readonly int[] Levels = [6, 12, 20];

    static UpgradeController Forge => UpgradeController.Instance!;

    public static void Play(int count)
    {
        Log.Level = LogLevel.Error;
        Console.WriteLine("level  bought   attack + defence  the others'  place of 10  score to theirs");
        foreach (var level in Levels)
            foreach (var buys in (bool[])[false, true])
            {
                var rounds = Enumerable.Range(1, count).Select(seed => PlayRound(seed, level, buys)).ToList();
                Console.WriteLine($"{level,5}  {(buys ? "all" : "nothing"),-7} {rounds.Average(round => round.Own),17:0.0 %} {rounds.Average(round => round.Others),12:0.0 %}"
                    + $" {rounds.Average(round => round.Place),12:0.0} {rounds.Average(round => round.Share),16:0.00}");
            }
    }

    static (float Own, float Others, int Place, float Share) PlayRound(int seed, int level, bool buys)
    {
        Rounds.Start(seed, level, () => Prepare(buys));
        var armies = SwarmsController.Instance!.GetAllSwarmGroups();
        Balancing.Instance.UseDynamicAiDifficulty = false;
        foreach (var army in armies)
            army.UpdateBotDifficulty(AiStrength.Medium);
        var own = Multiplayer.Client.LocalPlayer.Actor;
        var (ownSum, others) = (SumOf(SwarmGroupController.Instance!), armies.Where(army => army != SwarmGroupController.Instance).Average(SumOf));
        while (GameController.Instance!.CurrentMatch == GameController.MatchState.Running)
            Offline.Pass(1);
        var scores = LeaderboardController.Instance!.GetCurrentLeaderboard().Values.ToDictionary(row => row.SwarmGroupID, row => (float)row.Score);
        var rest = scores.Where(row => row.Key != own).Average(row => row.Value);
        return (ownSum, others, 1 + scores.Count(row => row.Value > scores[own]), scores[own] / rest);
    }

    static float SumOf(SwarmGroupController army) => army.SwarmUpgrades.Attack + army.SwarmUpgrades.Defense - 2;

    /// <param name="buys">Gives the player what players of that level usually have.</param>
    public static void Prepare(bool buys)
    {
        if (!HeroSkillController.IsHeroLogicUnlocked())
            Player.Instance!.CurrentNation!.SetCurrentHero(null);
        if (!buys)
            return;
        if (Player.Instance!.CurrentNation!.GetCurrentHero() is { } hero)
        {
            Leadership.Summon(hero, stars: 2);
            if (hero.GetHeroSkillsOfType(Enums.SkillType.Passive).FirstOrDefault(skill => skill.LockState == LockState.Unlocked) is { } skill)
                HeroSkillController.Instance!.FinishHeroSkillUpgrade(skill.ID, hero.Id, isPermanent: false);
        }
        UseForge();
    }

    /// <summary>Buys the cheapest upgrades first, as bots do, and only permanent ones.</summary>
    static void UseForge()
    {
        for (var gold = BotForge.GetGoldUntil(Level.LevelOfAllRounds); ;)
        {
            var next = Forge.GetArmyUpgrades().Where(upgrade => upgrade.UpgradeState == UpgradeState.Open && upgrade.CanUpgrade()
                && upgrade.GetSubUpgradesCount() < upgrade.GetSubUpgradeCount() - 1).MinBy(upgrade => upgrade.GetUpgradePrice());
            if (next == null || (gold -= next.GetUpgradePrice()) < 0)
                return;
            next.FinishUpgrade(isPermanent: false);
        }
    }
}
