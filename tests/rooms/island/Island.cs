namespace Skirmora.Rooms.Tests;

/// <summary>
/// Several players in one process who meet through one service. Time stands still until the test moves it,
/// and the way between player and service is as bad as the test wants.
/// </summary>
public sealed class Island
{
    const double Frame = 0.01;

    readonly List<Islander> players = [];

    public Island() => Service = new RoomService(() => Now);

    /// <summary>Seconds since some day long ago, near the moment at which stamps turn negative.</summary>
    public double Now { get; private set; } = int.MaxValue / 1000.0 - 30;

    public RoomService Service { get; }

    /// <summary>Seconds from a player to the service, for those who come from now on.</summary>
    public double Delay { get; set; } = 0.05;

    /// <summary>A player who is connected, or on the way to it.</summary>
    public Islander Add(string name, string version = "1.0")
    {
        var player = new Islander(this, name);
        player.Client.Trouble.Delay = Delay;
        player.Client.Connect("Skirmora", version, "here");
        Add(player);
        return player;
    }

    /// <summary>From now on the player lives with the others.</summary>
    public void Add(Islander player) => players.Add(player);

    /// <summary>A player in the one room of this island, known to the others. The first is its master.</summary>
    public Islander Join(string name)
    {
        var player = Add(name);
        Until(() => player.Client.IsReady);
        player.Client.JoinOrCreate("Valhalla", new RoomOptions());
        Until(() => player.Room.IsJoined);
        Wait(2 * Delay);
        return player;
    }

    public void Wait(double seconds)
    {
        for (var frames = Math.Round(seconds / Frame); frames > 0; frames--)
        {
            Now += Frame;
            foreach (var player in players.Where(player => player.IsAlive))
                player.Client.Update();
            Service.Update();
        }
    }

    public void Until(Func<bool> happened)
    {
        for (var end = Now + 30; !happened(); Wait(Frame))
            Assert.True(Now < end, "It never happens.");
    }
}
