namespace Skirmora;

/// <summary>The kinds of goals, which follow each other in this order. The numbers are saved.</summary>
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
