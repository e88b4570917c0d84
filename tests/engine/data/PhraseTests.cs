using System.Globalization;

namespace Skirmora.Engine.Tests;

public sealed class PhraseTests : EngineTest
{
    static readonly NumberFormatInfo Commas = new() { NumberDecimalSeparator = ",", NumberGroupSeparator = "." };

    [Fact]
    public void WhatWasWrittenBeforeIsTheSameString()
    {
        var first = Write(7, 12.5f);
        Assert.Equal("7. of 12,5", first);
        Assert.Equal("8. of 1.500,0", Write(8, 1500));
        Assert.Same(first, Write(7, 12.5f));
    }

    static string Write(int place, float points) => Phrase.Of(Commas, $"{place}. of {points:N1}");
}
