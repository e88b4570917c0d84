using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Skirmora.Tests;

public sealed class TextsTests : GameTest
{
    public static TheoryData<string> Languages => [.. Texts.Languages];

    [Fact]
    public void EveryLanguageCanBeChosen() =>
        Assert.Equal(Content.List("texts", ".json").Select(static file => Path.GetFileNameWithoutExtension(file)).Order(), Texts.Languages.Order());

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

    /// <summary>Catalogues name texts by keys such as "Mission.Combat".</summary>
    [Fact]
    public void EveryTextThatACatalogueNamesExists()
    {
        var catalogues = string.Concat(Content.List("data", ".json").Select(Content.ReadText));
        var keys = Regex.Matches(catalogues, @"(?<="")[A-Z]\w*(\.\w+)+(?="")").Select(key => key.Value).ToList();
        Assert.NotEmpty(keys);
        Assert.Equal([], keys.Except(Read("en").Keys));
    }

    static Dictionary<string, string> Read(string language) =>
        ((JsonObject)Content.ReadJson($"texts/{language}.json")!).ToDictionary(text => text.Key, text => (string)text.Value!);
}
