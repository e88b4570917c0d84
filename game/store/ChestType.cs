namespace Skirmora.Inapp_Billing;

/// <summary>The kinds of chests. The numbers are saved.</summary>
public enum ChestType
{
    ChestGold,
    ChestXp,
    ChestPowerUp,
    ChestAd,
    ChestVideo,
    ChestDailyRubyVideo,
    ChestMightyGold,
    ChestMightyXp,
    ChestMightyPowerUp,
    PowerUpCard,
    PotionCard,
    CurrencyCard,
    ChestSkillRangeAttack,
    ChestSkillShield,
    ChestSkillSplit,
    ChestSkillDragon,
    ChestSkillSword,
    ChestSkillSpeed,
    SkillCard,
    ChestRuby,
    ChestMana,
}
