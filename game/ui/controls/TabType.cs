namespace Skirmora.UI;

/// <summary>The tabs of the upgrade screen.</summary>
public enum TabType
{
    SkillCard,
    Hero,
    Treasure,
    Potion,
}
