using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Skirmora.Tests;

/// <summary>
/// Each language has its own punctuation: "20%" in English, "20 %" in German. The patterns find wrong marks, and the comments
/// beside them show the right ones.
/// </summary>
public sealed class MarksOfTextsTests : GameTest
{
    [Theory]
    [InlineData("en", @"[\d}] %| …")] // 20%, Wait…
    [InlineData("it", @"[\d}] %| …|""")] // 20%, Un momento…, «Frecce»
    [InlineData("fr", @"[\d}]%| …|""|[^\s{}\d][!?;»]|[^\s\d]:(?!\w)")] // 20 %, Un instant…, « Flèches », Viens !
    [InlineData("de", @"[\d}]%|\w…|""")] // 20 %, Einen Moment …, „Pfeile“
    public void EachLanguageHasItsOwnMarks(string language, string wrong)
    {
        var texts = (JsonObject)Content.ReadJson($"texts/{language}.json")!;
        Assert.Empty(texts.Where(text => Regex.IsMatch((string)text.Value!, wrong)).Select(text => $"{text.Key}: {text.Value}"));
    }
}
