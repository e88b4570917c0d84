namespace Skirmora.Rooms.Tests;

/// <summary>Several players in one process, without a game. The network between players and service is as bad as the test wants.</summary>
public sealed class Island() : Meeting(frame: 0.01)
{
    readonly List<Islander> players = [];

    /// <summary>Adds a player who is connecting to the service.</summary>
    public Islander Add(string name, string version = "1.0", string home = "")
    {
        var player = new Islander(this, name, home);
        player.Client.Trouble.Delay = Delay;
        player.Client.Connect("Skirmora", version, "here");
        Add(player);
        return player;
    }

    /// <summary>Updates the player in every frame from now on.</summary>
    public void Add(Islander player) => players.Add(player);

    /// <summary>
    /// Adds a player to the only room of this island, and waits until all other clients have been told. The first player becomes master.
    /// </summary>
    public Islander Join(string name) => Join(name, home: "");

    /// <param name="home">The address that the player connects from.</param>
    public Islander Join(string name, string home)
    {
        var player = Add(name, home: home);
        Until(() => player.Client.IsReady);
        player.Client.JoinOrCreate("Valhalla", new RoomOptions());
        Until(() => player.Room.IsJoined);
        Wait(2 * Delay);
        return player;
    }

    protected override void LiveFrame()
    {
        foreach (var player in players.Where(player => player.IsAlive))
            player.Client.Update();
    }
}
