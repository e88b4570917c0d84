using System.Net;

namespace Skirmora.Server.Tests;

public class SettingsTests
{
    [Fact]
    public void TheExamplesOfTheHelpCanBeSet()
    {
        var words = Settings.Help.Split('\n')
            .Where(line => line.StartsWith("  --"))
            .SelectMany(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries).Take(2));
        Assert.Equal(
            new Settings
            {
                Address = "192.168.1.5",
                Port = 7000,
                Certificate = "server.pem",
                Data = "/var/lib/skirmora",
                Cluster = "play.example:7000",
                Private = IPAddress.Parse("10.0.0.5"),
            },
            Settings.Read([.. words], out _));
    }

    [Theory]
    [InlineData("--port")]
    [InlineData("--port", "70000")]
    [InlineData("--prot", "7000")]
    public void WhatCantBeSetIsNamed(params string[] words)
    {
        Assert.Null(Settings.Read(words, out var reason));
        Assert.Contains(string.Join(' ', words), reason);
    }
}
