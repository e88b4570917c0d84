namespace Skirmora;

/// <summary>Turns taps on the battlefield into orders for the player's army.</summary>
public sealed class InputController : Component
{
    public static InputController? Instance => null;

    /// <summary>After a great deed the army takes no orders for a moment.</summary>
    public bool ActionFreezeCoolDownIsActive { get; set; }
}
