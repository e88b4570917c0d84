/*
 * Checks that JSON is read leniently member by member but strictly as a whole, and that writing
 * gives back what was read.
 */
using System.Text.Json.Nodes;

namespace Skirmora.Engine.Tests;

public class JsonTests
{
    /// <summary>
    /// Numbers in quotes count as numbers, fractions are cut off towards zero, and 3e10 stops at
    /// the largest int. What does not fit the kind asked for gives the fallback: 7, "none" or true.
    /// </summary>
    [Theory]
    [InlineData("12", 12, 12f, "12", true)]
    [InlineData("-2.9", -2, -2.9f, "-2.9", true)]
    [InlineData("\"100.9\"", 100, 100.9f, "100.9", true)]
    [InlineData("0", 0, 0f, "0", false)]
    [InlineData("3e10", int.MaxValue, 3e10f, "3e10", true)]
    [InlineData("\"true\"", 7, 7f, "true", true)]
    [InlineData("false", 7, 7f, "false", false)]
    [InlineData("\"1,5\"", 7, 7f, "1,5", true)]
    [InlineData("\"NaN\"", 7, 7f, "NaN", true)]
    [InlineData("null", 7, 7f, "none", true)]
    [InlineData("{}", 7, 7f, "none", true)]
    public void ReadsAMemberAsWhatIsAskedFor(string written, int whole, float number, string text, bool isOn)
    {
        var json = Json.Parse($$"""{ "a": {{written}} }""", out _);
        Assert.Equal(whole, json.Int("a", 7));
        Assert.Equal(number, json.Float("a", 7));
        Assert.Equal(text, json.Text("a", "none"));
        Assert.Equal(isOn, json.Bool("a", true));
    }

    /// <summary>
    /// Besides broken text, a bare null, a repeated name and half of a surrogate pair are refused,
    /// the last in names as well as in values.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("null")]
    [InlineData("{ \"a\": 1, \"a\": 2 }")]
    [InlineData("{ \"a\": \"\\ud83d\" }")]
    [InlineData("{ \"\\uD83D\": 1 }")]
    public void WhatCannotBeReadIsNullWithAReason(string text)
    {
        var json = Json.Parse(text, out var reason);
        Assert.Null(json);
        Assert.NotEqual("", reason);
        // The readers accept null, so a chain of them ends in the fallback without a check in
        // between.
        Assert.Equal(5, json.Object("a").Int("b", 5));
    }

    [Fact]
    public void WritesWhatItReadsInTheSameOrder()
    {
        // The first number is 2^53 + 1, which a double cannot hold, so it must not pass through
        // one.
        const string Text = """{"z":9007199254740993,"a":[0.1,1E-07,"Þórr \"<&>\""],"m":{"b":true,"a":null}}""";
        Assert.Equal(Text, Json.Write(Json.Parse(Text, out _)!));
        Assert.Equal(9007199254740993, Json.Parse(Text, out _).Long("z"));

        var written = Json.Write(new JsonObject { ["float"] = 0.1f + 0.2f });
        Assert.Equal(0.1f + 0.2f, Json.Parse(written, out _).Float("float"));
    }
}
