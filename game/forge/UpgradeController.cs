namespace Skirmora.UpgradeSystem;

/// <summary>The forge: what the player's armies have been upgraded with.</summary>
public sealed class UpgradeController : Component
{
    public static UpgradeController? Instance => null;

    public void LoadUpgradeForNation(Enums.NationType newNation, Enums.NationType lastNation)
    {
    }
}
