namespace Skirmora.UpgradeSystem;

public enum ArmyUpgradeCategory
{
    Combat = 1,
    ArmySkill = 3,
    Special = 4,
}
