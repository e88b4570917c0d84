namespace Skirmora.Environments;

/// <summary>A heap of gold on the map.</summary>
/// <remarks>To come.</remarks>
public sealed class CollectableGold : Component
{
    /// <summary>The heap's number on its map.</summary>
    public int ID { get; set; }
}
