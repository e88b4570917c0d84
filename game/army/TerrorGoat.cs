namespace Skirmora.SwarmLogic;

/// <summary>The goat that a hero sends into the enemies.</summary>
/// <remarks>To come.</remarks>
public sealed class TerrorGoat : Component
{
    /// <summary>Raised on its owner's peer with the owner's id, when its run begins (true) and ends.</summary>
    public static Signal<TerrorGoat, int, bool> OnTerrorGoatStateChanged { get; } = new();
}
