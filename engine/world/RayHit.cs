using System.Numerics;

namespace Skirmora.Engine;

/// <summary>The volume that a ray met, and where it went in.</summary>
public readonly record struct RayHit(Volume Volume, Vector3 Point);
