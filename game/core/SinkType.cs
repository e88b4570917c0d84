namespace Skirmora;

/// <summary>What the player spent a currency on.</summary>
public enum SinkType
{
    None,
    Chest,
    Gold,
    Rubies,
    Legion,
    Forge,
    Hero,
    Potion,
    Promo,
    Gamble,
    ExchangeToGlobes,
    DoubleCard,
    SummonHero,
    Tutorial,
    UpgradeSkill,
    SkipUpgradeSkill,
    RepairSkillCard,
}
