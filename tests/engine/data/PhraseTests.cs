/*
 * Checks that Phrase.Of writes numbers in the way of the chosen language and returns the same
 * string object for the same content, while Identifier.Of leaves numbers without separators.
 */
namespace Skirmora.Engine.Tests;

public sealed class PhraseTests : EngineTest
{
    [Fact]
    public void WhatWasWrittenBeforeIsTheSameString()
    {
        Texts.Language = "de";
        var first = Write(7, 12.5f);
        Assert.Equal("7. of 12,5", first);
        Assert.Equal("1.007. of 1.500,0", Write(1007, 1500));
        Assert.Same(first, Write(7, 12.5f));
    }

    static string Write(int place, float points) => Phrase.Of($"{place}. of {points:N1}");

    [Fact]
    public void KeysAndNamesKeepTheirNumbers() => Assert.Equal("Forge.1007", Identifier.Of($"Forge.{1007}"));
}
