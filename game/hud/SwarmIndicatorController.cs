namespace Skirmora.UI;

/// <summary>The arrows that point at armies out of view.</summary>
public sealed class SwarmIndicatorController : Component
{
    public static SwarmIndicatorController? Instance => null;

    public bool IsWithingCameraBounds(Vector3 position) => false;
}
