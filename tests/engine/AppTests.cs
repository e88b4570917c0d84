namespace Skirmora.Engine.Tests;

public class AppTests
{
    [Fact]
    public void Starts() => Assert.NotNull(typeof(App));
}
