namespace Skirmora.Art.Tests;

public class SourcesTests
{
    [Fact]
    public void SheetsWereDrawnFromTheseSources() =>
        Assert.True(Sources.Hash() == Sources.StoredHash, "The art sources have changed: draw the sheets again with 'dotnet run --project art'.");
}
