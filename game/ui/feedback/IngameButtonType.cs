namespace Skirmora.UI.Feedback;

/// <summary>The battle's buttons that can call for attention.</summary>
public enum IngameButtonType
{
    Split,
    RangeAttack,
    Hero,
}
