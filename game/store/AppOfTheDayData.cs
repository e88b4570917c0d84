using System.Text;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>One of the server's offers: a web page that earns players rubies when they open it.</summary>
/// <param name="URL">The page.</param>
/// <param name="IconURL">The address of the offer's picture, or empty.</param>
/// <param name="RewardValue">In rubies.</param>
public sealed record AppOfTheDayData(string OfferID, string Title, string Description, string URL, string IconURL, int RewardValue)
{
    const int LongestText = 120;

    /// <summary>Reads an offer that the server sent.</summary>
    public static AppOfTheDayData Parse(JsonNode? row) => new(
        row.Text("id"), Cut(row.Text("title")), Cut(row.Text("text")), row.Text("address"), row.Text("picture"), row.Int("rubies"));

    static string Cut(string text) => string.Concat(text.EnumerateRunes().Where(letter => !Rune.IsControl(letter)).Take(LongestText));
}
