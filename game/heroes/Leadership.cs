namespace Skirmora.Heroes;

/// <summary>
/// Who leads the player's army, and for what. One's own hero does so for nothing with one star. Globes buy more stars, and any hero for some days.
/// </summary>
public static class Leadership
{
    /// <summary>The card with which a hero would lead, with so many stars.</summary>
    public static ActiveSkillData? GetCard(Hero hero, int stars) => SkillCardController.Instance?.GetHeroSkillDataByHeroId(hero.Id, stars);

    /// <summary>In globes; 0 for nothing.</summary>
    public static int GetPrice(Hero hero, int stars) =>
        hero.IapUnlocked || stars == 1 && hero.Ownership == Ownership.Owning ? 0 : GetCard(hero, stars)?.ManaCost ?? 0;

    public static bool Leads(Hero hero) => Player.Instance?.CurrentNation?.GetCurrentHero() == hero;

    /// <summary>The stars of the leading hero; 0 for any other one.</summary>
    public static int GetStars(Hero hero) =>
        Leads(hero) ? SkillCardController.Instance?.GetHeroSkillDataById(hero.GetActiveHeroSkillDataId()).Stars ?? 0 : 0;

    /// <summary>Lets one's own hero lead.</summary>
    public static bool Use(Hero hero) => hero.Ownership == Ownership.Owning && Summon(hero, stars: 1);

    /// <summary>Buys a hero for gold, before the player's level brings him.</summary>
    public static bool Buy(Hero hero)
    {
        if (hero.Ownership == Ownership.Owning || !CurrencyGold.RemoveGold(hero.Price, SinkType.Hero))
            return false;
        hero.SetBought();
        // Whoever leads by globes already keeps what was paid for.
        if (!Leads(hero))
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

    /// <summary>Lets a hero lead who has just come, if nobody else does. Whoever calls this saves.</summary>
    public static void Welcome(Hero hero)
    {
        if (Player.Instance?.CurrentNation?.GetCurrentHero() == null)
            Appoint(hero, SpritePool.MostStars);
    }

    static void Appoint(Hero hero, int stars)
    {
        hero.SetActiveHeroSkillDataId(GetCard(hero, stars)?.Id ?? 0);
        Player.Instance?.CurrentNation?.SetCurrentHero(hero);
    }
}
