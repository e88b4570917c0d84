using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class TextsTests : GameTest
{
    public static TheoryData<string> Languages => [.. Texts.Languages];

    [Theory]
    [MemberData(nameof(Languages))]
    public void EveryLanguageHasEveryText(string language)
    {
        var english = Read("en");
        var texts = Read(language);
        Assert.Equal(english.Keys.Order(), texts.Keys.Order());
        foreach (var (key, text) in english)
        {
            Assert.NotEqual("", texts[key]);
            // A translation inserts the same values, in any order.
            Assert.Equal(text.Count(letter => letter == '{'), texts[key].Count(letter => letter == '{'));
        }
    }

    static Dictionary<string, string> Read(string language) =>
        ((JsonObject)Content.ReadJson($"texts/{language}.json")!).ToDictionary(text => text.Key, text => (string)text.Value!);
}
