namespace Skirmora;

/// <summary>Keeps the units that swarms draw.</summary>
public sealed class BoidPool : Component
{
    public static BoidPool? Instance => null;
}
