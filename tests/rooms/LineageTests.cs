namespace Skirmora.Rooms.Tests;

public class LineageTests
{
    /// <summary>Two players who have used hundreds of runs become one. If the names of the server's saved game were dropped, it could never be replaced.</summary>
    [Fact]
    public void WhatWasIncludedLastIsContainedHoweverManyRunsThereWere()
    {
        var own = Lineage.Read(string.Join(' ', Enumerable.Range(0, 600).Select(run => $"A{run}-1")));
        var other = Lineage.Read(string.Join(' ', Enumerable.Range(0, 600).Select(run => $"B{run}-1").Append("A100-7")));
        var both = own.Include(other).Add("C-1");
        Assert.Equal((true, true, false), (both.Contains("A100-7"), both.Contains("B599-1"), both.Contains("B0-1")));
        Assert.Equal(("C-1", 500), (both.Name, $"{both}".Split(' ').Length));
    }
}
