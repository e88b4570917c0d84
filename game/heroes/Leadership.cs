namespace Skirmora.Heroes;

/// <summary>
/// Who leads the player's army, and for what. One's own hero does so for nothing with one star, and with all if he was bought for money. Globes buy more stars, and any hero for some days.
/// </summary>
public static class Leadership
{
    /// <summary>The card with which a hero would lead, with so many stars.</summary>
    public static ActiveSkillData? GetCard(Hero hero, int stars) => SkillCardController.Instance?.GetHeroSkillDataByHeroId(hero.Id, stars);

    /// <summary>In globes; 0 for nothing.</summary>
    public static int GetPrice(Hero hero, int stars) =>
        hero.IapUnlocked || stars == 1 && hero.Ownership == Ownership.Owning ? 0 : GetCard(hero, stars)?.ManaCost ?? 0;

    public static bool Leads(Hero hero) => Leads(hero.Id);

    public static bool Leads(int heroId) => Player.Instance?.CurrentNation?.GetCurrentHero()?.Id == heroId;

    /// <summary>The stars of the leading hero; 0 for any other one.</summary>
    public static int GetStars(Hero hero) =>
        Leads(hero) ? SkillCardController.Instance?.GetHeroSkillDataById(hero.GetActiveHeroSkillDataId()).Stars ?? 0 : 0;

    /// <summary>Who leads for globes, and for some time still; none when another can take his place without a loss.</summary>
    /// <param name="next">The hero who would lead then. With more stars than before, the same one loses nothing.</param>
    public static Hero? GetPaidLeader(Hero next, int stars) =>
        Player.Instance?.CurrentNation is { } nation && nation.GetCurrentHero() is { } leader
        && (leader != next || stars < GetStars(leader)) && GetPrice(leader, GetStars(leader)) > 0 && nation.HeroTimer.GetTimeLeft() > TimeSpan.Zero
            ? leader
            : null;

    /// <summary>With how many stars the player's own hero leads for nothing.</summary>
    public static int GetFreeStars(Hero hero) => hero.IapUnlocked ? SpritePool.MostStars : 1;

    /// <summary>Lets one's own hero lead, with all the stars that are free.</summary>
    public static bool Use(Hero hero) => hero.Ownership == Ownership.Owning && Summon(hero, GetFreeStars(hero));

    /// <summary>Buys a hero for gold, before the player's level brings him.</summary>
    public static bool Buy(Hero hero)
    {
        if (hero.Ownership == Ownership.Owning || !CurrencyGold.RemoveGold(hero.Price, SinkType.Hero))
            return false;
        hero.SetBought();
        // Whoever leads by globes keeps what was paid for.
        if (!Leads(hero) && GetPaidLeader(hero, stars: 1) == null)
            Appoint(hero, stars: 1);
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>Lets a hero lead with so many stars, for what that costs.</summary>
    public static bool Summon(Hero hero, int stars)
    {
        if (GetStars(hero) == stars || GetPrice(hero, stars) is > 0 and var price && !CurrencyGlobe.RemoveGlobes(price, SinkType.SummonHero))
            return false;
        Appoint(hero, stars);
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>Lets a hero lead with all stars who was just bought for money, if nobody else leads. Whoever calls this saves.</summary>
    public static void Welcome(Hero hero)
    {
        if (Player.Instance?.CurrentNation?.GetCurrentHero() is not { } leader || leader == hero)
            Appoint(hero, SpritePool.MostStars);
    }

    static void Appoint(Hero hero, int stars)
    {
        hero.SetActiveHeroSkillDataId(GetCard(hero, stars)?.Id ?? 0);
        Player.Instance?.CurrentNation?.SetCurrentHero(hero);
    }
}
