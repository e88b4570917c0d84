namespace Skirmora;

/// <summary>The kinds of battle quests.</summary>
public enum MissionType
{
    Battle = 1,
    MapProp,
    Hero,
    PowerUp,
    RangeAttack,
    Forge,
    Potion,
    Split,
}
