namespace Skirmora.UI;

/// <summary>Where flying rewards land.</summary>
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
