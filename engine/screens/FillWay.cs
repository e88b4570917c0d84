namespace Skirmora.Engine;

/// <summary>The direction in which a picture fills up.</summary>
public enum FillWay
{
    ToRight,
    ToLeft,
    Up,
    Down,

    /// <summary>Around the middle, from the top.</summary>
    Clockwise,
    Counterclockwise,
}
