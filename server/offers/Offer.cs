using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>A page that the server's owner wants players to see, and what they get for it.</summary>
/// <param name="Titles">By language; English is always included.</param>
/// <param name="Texts">By language.</param>
/// <param name="Picture">The address of a picture, or empty.</param>
sealed record Offer(string Id, Dictionary<string, string> Titles, Dictionary<string, string> Texts, string Picture, string Address, int Rubies)
{
    const int MostRubies = 9999, LongestAddress = 2000, LongestText = 120;

    /// <summary>Reads an offer from the owner's file. Mistakes are reported with the offer's id.</summary>
    public static Offer Read(JsonNode? row)
    {
        var id = row.Text("id");
        if (id.Length is 0 or > OwnersRow.LongestId)
            throw new JsonException($"Each offer needs an id of at most {OwnersRow.LongestId} letters.");
        var (titles, address, picture) = (row.Texts("title", LongestText), row.Text("address"), row.Text("picture"));
        if (!titles.ContainsKey("en"))
            throw new JsonException($"'{id}' has no title in English.");
        if (!IsPage(address) || (picture != "" && !IsPage(picture)))
            throw new JsonException($"'{id}' needs addresses that begin with http:// or https://.");
        return row.Member("rubies") is JsonValue value && value.TryGetValue<int>(out var rubies) && rubies is > 0 and <= MostRubies
            ? new(id, titles, row.Texts("text", LongestText), picture, address, rubies)
            : throw new JsonException($"'{id}' must pay 1 to {MostRubies} rubies.");
    }

    static bool IsPage(string address) =>
        address.Length <= LongestAddress && Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https";

    /// <summary>The offer as sent to a client that uses this language.</summary>
    public JsonObject Describe(string language) => new()
    {
        ["id"] = Id,
        ["title"] = In(Titles, language),
        ["text"] = In(Texts, language),
        ["picture"] = Picture,
        ["address"] = Address,
        ["rubies"] = Rubies,
    };

    static string In(Dictionary<string, string> texts, string language) => texts.GetValueOrDefault(language) ?? texts.GetValueOrDefault("en", "");
}
