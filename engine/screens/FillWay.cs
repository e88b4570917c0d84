namespace Skirmora.Engine;

/// <summary>The way in which a picture fills up.</summary>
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
