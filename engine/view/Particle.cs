using System.Numerics;

namespace Skirmora.Engine;

/// <summary>One of the many small pictures of a burst.</summary>
public struct Particle
{
    /// <summary>In the world: a flying particle doesn't follow the object that it came from.</summary>
    public Vector3 Position { get; internal set; }

    /// <summary>How much of its life has passed, from 0 to 1.</summary>
    public float Age { get; internal set; }

    /// <summary>In degrees, clockwise on the screen.</summary>
    public float Roll { get; internal set; }

    /// <summary>A factor for the picture's natural size.</summary>
    public float Size { get; internal set; }

    internal Vector3 Velocity;
    internal float Life, Spin, FirstSize;
}
