namespace Skirmora;

/// <summary>Lets shrines rise on the battlefield.</summary>
/// <remarks>To come.</remarks>
public sealed class PowerUpController : Component
{
    public static PowerUpController? Instance => null;
}
