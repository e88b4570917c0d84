using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Everything that the player has, as one record. An empty one stands for this machine's data.</summary>
public sealed class SaveGame
{
    const string TimeKey = "PlayTime", PlayerKey = "PlayerData", InstallKey = "Install", OriginsKey = "Origins";

    static readonly string[] Purses = ["Gold", "Rubies", "Globes", "XP", "Level", "PrestigeLevel"];

    /// <summary>Earnings of a match that aren't paid yet.</summary>
    static readonly string[] Gains = ["GamePointsSession", "GoldCollectedInSession", "BonusGoldCollectedInSession", "XpGetSession", "BonusXpGetSession"];

    /// <summary>The sections that change when the player wins, receives or spends something, and never by themselves.</summary>
    static readonly string[] Possessions =
        ["IabData", "BuffData", "MissionData", "TutorialData", "SkillCardsData", "WaitingGifts", "FinishedOffers"];

    /// <summary>Nobody can have played longer.</summary>
    static readonly long MostTicks = TimeSpan.FromDays(36500).Ticks;

    /// <summary>The record of each controller by its name, such as "PlayerData".</summary>
    public Dictionary<string, JsonObject?> Sections { get; } = [];

    /// <summary>The play time, in ticks of 100 ns.</summary>
    public long PlayedTime { get; set; }

    /// <summary>The device id of the install that made it; empty when an older version did.</summary>
    public string Install { get; init; } = "";

    /// <summary>Its name on the server; empty if the server knows no names.</summary>
    public string Name { get; set; } = "";

    /// <summary>The names of the states on the server that it grew from.</summary>
    public IReadOnlyList<string> Origins { get; set; } = [];

    /// <summary>
    /// A fingerprint of everything that the player owns: the same in two states if nothing was won, received or spent between them. Looking around,
    /// or the passing of time, doesn't change it.
    /// </summary>
    public string Belongings => field ??= Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join(' ',
    [
        .. Purses.Select(purse => $"{Count(purse)}"),
        .. Gains.Select(gain => $"{Sections.GetValueOrDefault("GoldSessionData").Int(gain)}"),
        .. Possessions.Select(name => Sections.GetValueOrDefault(name)?.ToJsonString()),
    ]))));

    /// <summary>When it was made; only known for records that are shown.</summary>
    public DateTime SavedAt { get; set; }

    /// <summary>How much the player has of something, such as "Gold".</summary>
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

    /// <summary>Reads a record from another machine; null when anything in it can't be true, because half of it would be worse than nothing.</summary>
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

    /// <summary>No number in a record is below -1, which means "none".</summary>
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
