namespace Skirmora.SwarmLogic;

/// <summary>Knows all armies of the battle.</summary>
public sealed class SwarmsController : Component
{
    /// <summary>Raised with the seconds after which the player is told.</summary>
    public static event Action<float>? OnPlayerSwarmHitCritical;

    public static SwarmsController? Instance => null;

    public void FrezzeSwarms(bool isFreezed)
    {
    }
}
