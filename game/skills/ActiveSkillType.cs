namespace Skirmora.ActiveSkills;

/// <summary>The skills that an army can use in battle. The numbers of heroes' skills start at 100.</summary>
public enum ActiveSkillType
{
    None = 0,
    RangeAttack = 1,
    Schild = 2,
    Split = 3,
    Dragon = 4,
    Sword = 5,
    Speed = 6,
    WildStrike = 100,
    LightningStrike = 101,
    ProtectiveShield = 102,
    PoisonCloud = 103,
    Teleporter = 104,
    TerrorGoat = 105,
}
