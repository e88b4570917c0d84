namespace Skirmora;

/// <summary>The power-ups that one army holds.</summary>
/// <remarks>To come.</remarks>
public sealed class PowerUpManager : Component
{
    /// <summary>Raised with the first and the second power-up that an army now holds, and the army's id.</summary>
    public static Signal<PowerUp.PowerUpType, PowerUp.PowerUpType, int> OnPowerUpAvailable { get; } = new();

    /// <summary>The power-up that is used next.</summary>
    public PowerUp.PowerUpType CurrentPowerUpType => PowerUp.PowerUpType.None;
}
