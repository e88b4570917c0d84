namespace Skirmora.Tests;

public sealed class RoomSeedTests : PlayerTest
{
    [Theory]
    [InlineData("RAGNHILD", false)]
    [InlineData("ANNA", true)]
    public void NoBotHasTheNameOfWhoOpensTheRoom(string player, bool mayMeetRagnhild)
    {
        Start();
        Player.Instance!.PlayerName = player;
        var names = Enumerable.Range(0, 200).SelectMany(_ => SwarmGroupAIController.DrawNames(new(uint.Parse(RoomSeed.Draw()))));
        Assert.Equal(mayMeetRagnhild, names.Contains("Ragnhild"));
    }
}
