using System.Data.Common;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>What anybody may know about a player.</summary>
/// <param name="Prestige">How many times the player has reached the highest level and started again at level 1.</param>
sealed record Profile(long Id, string Name, long Level, long Prestige)
{
    /// <summary>Reads a profile from the first four columns.</summary>
    public static Profile Read(DbDataReader row) => new(row.GetInt64(0), row.GetString(1), row.GetInt64(2), row.GetInt64(3));

    /// <summary>The name with the number that makes it unique.</summary>
    public string UniqueName => $"{Name}_{Id}";

    public JsonObject ToJson() => new()
    {
        ["id"] = Id,
        ["multiplayer_id"] = $"{Id}",
        ["name"] = UniqueName,
        ["level"] = Level,
        ["prestige_level"] = Prestige,
    };
}
