namespace Skirmora.UI.Feedback;

/// <summary>Buttons in battle that can shake to get the player's attention.</summary>
public enum IngameButtonType
{
    Split,
    RangeAttack,
    Hero,
}
