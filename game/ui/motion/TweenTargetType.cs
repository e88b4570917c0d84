namespace Skirmora.UI;

/// <summary>The places where flying rewards land.</summary>
public enum TweenTargetType
{
    Gold,
    Mana,
    Rubies,
    Skill,
    Potion,
    GamePoints,
    PotPoints,
}
