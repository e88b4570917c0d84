namespace Skirmora;

/// <summary>A task for the player's next battles.</summary>
/// <remarks>To come.</remarks>
public sealed class Mission
{
    public string MissionID { get; init; } = "";
}
