namespace Skirmora.Heroes;

/// <summary>
/// Decides who leads the player's army, and at what price. The player's own heroes lead for free with one star, or with all stars if they were bought
/// for money. More stars cost globes, and so do heroes that the player doesn't own.
/// </summary>
public static class Leadership
{
    /// <summary>The hero's card with this many stars.</summary>
    public static ActiveSkillData? GetCard(Hero hero, int stars) => SkillCardController.Instance?.GetHeroSkillDataByHeroId(hero.Id, stars);

    /// <summary>The price in globes for making a hero the leader with this many stars; 0 if it is free.</summary>
    public static int GetPrice(Hero hero, int stars) =>
        hero.IapUnlocked || stars == 1 && hero.Ownership == Ownership.Owning ? 0 : GetCard(hero, stars)?.ManaCost ?? 0;

    public static bool Leads(Hero hero) => Leads(hero.Id);

    public static bool Leads(int heroId) => Player.Instance?.CurrentNation?.GetCurrentHero()?.Id == heroId;

    /// <summary>The hero's number of stars if he is the leader, otherwise 0.</summary>
    public static int GetStars(Hero hero) => Leads(hero) ? GetChosenStars(hero) : 0;

    static int GetChosenStars(Hero hero) => SkillCardController.Instance?.GetHeroSkillDataById(hero.GetActiveHeroSkillDataId()).Stars ?? 0;

    /// <summary>
    /// The current leader if the player spent globes on him and would waste them by replacing him now; otherwise null. A hero whom the owner has switched off
    /// counts, too, because he leads again elsewhere.
    /// </summary>
    /// <param name="next">The hero who would replace him. This can be the same hero with a different number of stars.</param>
    public static Hero? GetPaidLeader(Hero next, int stars) =>
        Player.Instance?.CurrentNation is { ChosenHero: { } leader } nation && GetChosenStars(leader) is var paid
        && (leader != next || stars < paid) && GetPrice(leader, paid) > 0 && nation.HeroTimer.GetTimeLeft() > TimeSpan.Zero
            ? leader
            : null;

    /// <summary>The number of stars with which the player's own hero leads for free.</summary>
    public static int GetFreeStars(Hero hero) => hero.IapUnlocked ? SpritePool.MostStars : 1;

    /// <summary>Makes one of the player's own heroes the leader for free.</summary>
    public static bool Use(Hero hero) => hero.Ownership == Ownership.Owning && Summon(hero, GetFreeStars(hero));

    /// <summary>Buys a hero for gold before the player's level unlocks him, and makes him the leader unless that would waste globes.</summary>
    public static bool Buy(Hero hero)
    {
        if (hero.Ownership == Ownership.Owning || !CurrencyGold.RemoveGold(hero.Price, SinkType.Hero))
            return false;
        hero.SetBought();
        // Don't replace a leader who cost globes and still has time left.
        if (!Leads(hero) && GetPaidLeader(hero, stars: 1) == null)
            Appoint(hero, stars: 1);
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>
    /// Makes a hero the leader with this many stars, and takes the price. False if he already leads with that many, or if the player can't afford it.
    /// </summary>
    public static bool Summon(Hero hero, int stars)
    {
        if (GetStars(hero) == stars || GetPrice(hero, stars) is > 0 and var price && !CurrencyGlobe.RemoveGlobes(price, SinkType.SummonHero))
            return false;
        Appoint(hero, stars);
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>Makes a hero who was bought for real money the leader, with all stars, unless another hero already leads. The caller must save.</summary>
    public static void Welcome(Hero hero)
    {
        var leader = Player.Instance?.CurrentNation?.GetCurrentHero() ?? GetPaidLeader(hero, SpritePool.MostStars);
        if (leader == null || leader == hero)
            Appoint(hero, SpritePool.MostStars);
    }

    static void Appoint(Hero hero, int stars)
    {
        hero.SetActiveHeroSkillDataId(GetCard(hero, stars)?.Id ?? 0);
        Player.Instance?.CurrentNation?.SetCurrentHero(hero);
    }
}
