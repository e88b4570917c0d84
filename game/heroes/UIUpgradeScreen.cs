namespace Skirmora.UI;

/// <summary>The screen of the player's cards, heroes, treasures and potions.</summary>
/// <remarks>To come.</remarks>
public sealed class UIUpgradeScreen : Component
{
    /// <summary>Raised with the part of it that the player turns to.</summary>
    public static Signal<GameScreen> OnUpgradeTabChanged { get; } = new();
}
