namespace Skirmora.UpgradeSystem;

/// <summary>Something that the forge can do for a nation's armies.</summary>
/// <remarks>To come.</remarks>
public sealed class ArmyUpgrade
{
    public int ID { get; init; }

    /// <summary>The picture's name behind "icon/".</summary>
    public string Icon { get; init; } = "";
}
