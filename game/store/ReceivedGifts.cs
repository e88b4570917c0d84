using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// The gifts that the player has received from servers. Each has a number, which consists of the server's address and the id there, such as
/// "play.example:7777/1985438000000000000". Each id is higher than those of the gifts that the server has given before.
/// </summary>
sealed class ReceivedGifts
{
    const string RecordKey = "FinishedOffers", NumbersKey = "Known", ContentsKey = "Recent", ForgottenKey = "Forgotten";

    /// <summary>How many gifts are remembered. Only recent gifts can arrive twice, if their confirmation was lost.</summary>
    const int MostKnown = 200;

    /// <summary>For how many gifts the contents are remembered, too.</summary>
    const int MostContents = 50;

    static readonly string[] Currencies = [$"{RewardType.Gold}", $"{RewardType.Rubies}", $"{RewardType.Globes}"];

    readonly List<string> numbers = [];
    readonly List<JsonObject> contents = [];

    /// <summary>How much all gifts have brought, by currency.</summary>
    readonly Dictionary<string, long> sums = [];

    /// <summary>The id of the latest gift from each server that is no longer remembered.</summary>
    readonly Dictionary<string, long> forgotten = [];

    /// <summary>
    /// Whether the player has received the gift. Only the ids count, because the player's machines may know the same server by different names. Two servers
    /// hardly ever use the same id, and none can guess the ids of another.
    /// </summary>
    public bool Contain(string number) => numbers.Exists(known => IdOf(known) == IdOf(number));

    static string IdOf(string number) => number[(number.IndexOf('/') + 1)..];

    static string ServerOf(string number) => number[..Math.Max(0, number.IndexOf('/'))];

    static long OrderOf(string number) => long.TryParse(IdOf(number), out var order) ? order : 0;

    public void Add(string number)
    {
        numbers.Add(number);
        if (numbers.Count <= MostKnown)
            return;
        var oldest = FindOldest(numbers);
        forgotten[ServerOf(oldest)] = Math.Max(forgotten.GetValueOrDefault(ServerOf(oldest)), OrderOf(oldest));
        numbers.Remove(oldest);
    }

    /// <summary>The oldest gift from the server that has given the most. It is forgotten first, so that no server can push out the others' gifts.</summary>
    static string FindOldest(IEnumerable<string> numbers) => numbers.GroupBy(ServerOf).MaxBy(static gifts => gifts.Count())!.First();

    /// <summary>Remembers what was in a gift, and what the player got it for.</summary>
    public void Note(string number, RewardType type, int amount, string reason)
    {
        sums[$"{type}"] = sums.GetValueOrDefault($"{type}") + amount;
        contents.Add(new() { ["number"] = number, ["type"] = (int)type, ["amount"] = amount, ["reason"] = reason });
        if (contents.Count <= MostContents)
            return;
        var oldest = FindOldest(contents.Select(static gift => gift.Text("number")));
        contents.RemoveAt(contents.FindIndex(gift => gift.Text("number") == oldest));
    }

    /// <summary>The gifts that only another state of the player has received, with what was in them.</summary>
    public List<JsonNode> FindMissing(SaveGame other) =>
    [
        .. from gift in (other.Sections.GetValueOrDefault(RecordKey).List(ContentsKey) ?? []).TakeLast(MostContents)
           where gift.Text("number") is var number && !Contain(number) && OrderOf(number) > forgotten.GetValueOrDefault(ServerOf(number))
           select gift,
    ];

    /// <summary>Each received gift counts as something that the player owns, so that it isn't confirmed before the server has the state with it.</summary>
    public static IEnumerable<Belonging> ListNumbers(JsonObject record) =>
        from number in record.List(NumbersKey) ?? [] select new Belonging($"Gift {IdOf(number.AsText())}", 1);

    /// <summary>Everything that the player owns because of the received gifts.</summary>
    public static IEnumerable<Belonging> List(SaveGame state) => state.Sections.GetValueOrDefault(RecordKey) is { } record
        ? [.. ListNumbers(record), .. from currency in Currencies select new Belonging(currency, record.Long(currency))]
        : [];

    public JsonObject Save()
    {
        var record = new JsonObject
        {
            [NumbersKey] = new JsonArray([.. numbers.Select(number => (JsonNode)number)]),
            [ContentsKey] = new JsonArray([.. contents.Select(gift => gift.DeepClone())]),
            [ForgottenKey] = new JsonObject(forgotten.Select(server => KeyValuePair.Create(server.Key, (JsonNode?)server.Value))),
        };
        foreach (var currency in Currencies)
            record[currency] = sums.GetValueOrDefault(currency);
        return SavedRecord.Save(RecordKey, record);
    }

    public void Load(JsonObject? record) => SavedRecord.Load(record, RecordKey, stored =>
    {
        numbers.Clear();
        numbers.AddRange((stored.List(NumbersKey) ?? []).Select(number => number.AsText()).TakeLast(MostKnown));
        contents.Clear();
        contents.AddRange((stored.List(ContentsKey) ?? []).OfType<JsonObject>().Select(gift => (JsonObject)gift.DeepClone()).TakeLast(MostContents));
        sums.Clear();
        foreach (var currency in Currencies)
            if (stored.Long(currency) is > 0 and var sum)
                sums[currency] = sum;
        forgotten.Clear();
        foreach (var (server, latest) in stored.Object(ForgottenKey) ?? [])
            forgotten[server] = latest.AsLong();
    });
}
