namespace Skirmora;

/// <summary>The kinds of goals, in the order in which quests use them. The numbers are saved.</summary>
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
