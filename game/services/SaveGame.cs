using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>All that the player has, as one record. An empty one stands for what this machine remembers.</summary>
public sealed class SaveGame
{
    const string TimeKey = "PlayTime", PlayerKey = "PlayerData", InstallKey = "Install", OriginsKey = "Origins";

    static readonly string[] Purses = ["Gold", "Rubies", "Globes", "XP", "Level", "PrestigeLevel"];

    /// <summary>What a match has brought that isn't paid yet.</summary>
    static readonly string[] Gains = ["GamePointsSession", "GoldCollectedInSession", "BonusGoldCollectedInSession", "XpGetSession", "BonusXpGetSession"];

    /// <summary>The sections that change when the player wins, gets or spends something, and never by themselves.</summary>
    static readonly string[] Possessions =
        ["IabData", "BuffData", "MissionData", "TutorialData", "SkillCardsData", "WaitingGifts", "FinishedOffers"];

    /// <summary>Nobody can have played longer.</summary>
    static readonly long MostTicks = TimeSpan.FromDays(36500).Ticks;

    /// <summary>The record of each controller by its name, such as "PlayerData".</summary>
    public Dictionary<string, JsonObject?> Sections { get; } = [];

    /// <summary>In ticks of 100 ns.</summary>
    public long PlayedTime { get; set; }

    /// <summary>Which install has made it, by the id of its device; empty when an older version did.</summary>
    public string Install { get; init; } = "";

    /// <summary>Its name on the server; empty on one that knows no names.</summary>
    public string Name { get; set; } = "";

    /// <summary>The names of the states on the server from which it grew.</summary>
    public IReadOnlyList<string> Origins { get; set; } = [];

    /// <summary>
    /// Stands for all that the player has won, got or spent: the same in two states if nothing of that happened between them. Looking around, or the
    /// time that passes, changes nothing in it.
    /// </summary>
    public string Belongings => field ??= Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join(' ',
    [
        .. Purses.Select(purse => $"{Count(purse)}"),
        .. Gains.Select(gain => $"{Sections.GetValueOrDefault("GoldSessionData").Int(gain)}"),
        .. Possessions.Select(name => Sections.GetValueOrDefault(name)?.ToJsonString()),
    ]))));

    /// <summary>When it was made; known of those that are shown.</summary>
    public DateTime SavedAt { get; set; }

    /// <summary>What the player has of something, such as "Gold".</summary>
    public int Count(string key) => Sections.GetValueOrDefault(PlayerKey).Int(key);

    public JsonObject SerializeData()
    {
        var data = new JsonObject();
        foreach (var (name, section) in Sections)
            if (section != null)
                data[name] = section.DeepClone();
        data[TimeKey] = PlayedTime;
        data[InstallKey] = Install;
        if (Origins.Count > 0)
            data[OriginsKey] = string.Join(' ', Origins);
        return data;
    }

    /// <summary>Reads a record from elsewhere; none when anything in it can't be true, as half of it would be worse than nothing.</summary>
    public static SaveGame? Read(string text)
    {
        if (Json.Parse(text, out _) is not JsonObject data || !IsSound(data))
            return null;
        var record = new SaveGame { PlayedTime = data.Long(TimeKey), Install = data.Text(InstallKey), Origins = CloudStates.Split(data.Text(OriginsKey)) };
        foreach (var (name, section) in data)
            if (section is JsonObject own)
                record.Sections[name] = own;
        return record.PlayedTime > 0 && record.PlayedTime < MostTicks && record.IsPlayerSound() ? record : null;
    }

    /// <summary>No number of a record is below -1, which stands for none.</summary>
    static bool IsSound(JsonNode? node) => node switch
    {
        JsonObject members => members.All(member => IsSound(member.Value)),
        JsonArray list => list.All(IsSound),
        JsonValue value when value.GetValueKind() == JsonValueKind.Number => value.AsFloat(float.NaN) >= -1,
        _ => true,
    };

    bool IsPlayerSound() =>
        Count("Level") >= 1 && Count("Level") <= Balancing.Instance.MaxPlayerLevel
        && Array.TrueForAll(["Gold", "Rubies", "Globes", "XP", "PrestigeLevel"], key => Count(key) >= 0);
}
