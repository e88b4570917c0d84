namespace Skirmora.Engine;

/// <summary>The form of a volume on the ground.</summary>
public enum VolumeShape
{
    Circle,

    /// <summary>The half of a circle that lies before its middle.</summary>
    FrontHalf,

    /// <summary>The half of a circle that lies behind its middle.</summary>
    BackHalf,
    Box,
}
