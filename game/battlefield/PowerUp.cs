namespace Skirmora.ConquerObjects;

/// <summary>A shrine that gives its conqueror a power-up.</summary>
/// <remarks>To come.</remarks>
public static class PowerUp
{
    public enum PowerUpType
    {
        None,
        Bomb,
        BoidMagnet,
        PowerStar,
    }

    /// <summary>An army has got a power-up: its id, what, where, and whether a shrine gave it.</summary>
    public static Signal<int, PowerUpType, Vector3, bool> OnPowerUpCollected { get; } = new();

    /// <summary>How often shrines give a power-up, in per cent.</summary>
    public sealed class PowerUpWeights
    {
        public PowerUpType PowerUpType { get; set; }
        public int Weight { get; set; }
    }
}
