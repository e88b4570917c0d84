namespace Skirmora.Engine;

/// <summary>The form of a volume on the ground.</summary>
public enum VolumeShape
{
    Circle,

    /// <summary>The half of a circle in front of its middle.</summary>
    FrontHalf,

    /// <summary>The half of a circle behind its middle.</summary>
    BackHalf,
    Box,
}
