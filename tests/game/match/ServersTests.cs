namespace Skirmora.Tests;

public sealed class ServersTests : PlayerTest
{
    [Theory]
    [InlineData("localhost:7777", "ws://localhost:7777/")]
    [InlineData("192.168.1.5:7000", "ws://192.168.1.5:7000/")]
    [InlineData("wss://play.example", "wss://play.example/")]
    [InlineData("http://play.example", null)]
    [InlineData("play example", null)]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void AnAddressNeedsNoScheme(string? text, string? address) => Assert.Equal(address, Servers.ReadAddress(text)?.ToString());

    [Fact]
    public void TheContentNamesAServer() => Assert.NotEmpty(Servers.ReadRegions());
}
