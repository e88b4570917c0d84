using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>All that the player has, as one record. An empty one stands for what this machine remembers.</summary>
public sealed class SaveGame
{
    /// <summary>The record of each controller by its name, such as "PlayerData".</summary>
    public Dictionary<string, JsonObject?> Sections { get; } = [];

    /// <summary>In ticks of 100 ns.</summary>
    public long PlayedTime { get; set; }
}
