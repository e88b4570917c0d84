namespace Skirmora.Tests;

/// <summary>The hostile player: a peer without a game, who sends what it likes. Who comes first into a room is its master.</summary>
sealed class Loki : IRoomScene
{
    readonly Battle battle;
    readonly RoomClient client;

    public Loki(Battle battle)
    {
        this.battle = battle;
        client = new(this, () => battle.Now, "id of Loki")
        {
            Regions = [new("here", _ => new LocalConnection(battle.Service, "id of Loki"))],
        };
        client.Connect("Skirmora", "1.0", "here");
        Until(() => client.IsReady);
        client.JoinOrCreate("Valhalla", new RoomOptions());
        Until(() => Room.IsJoined);
    }

    public CurrentRoom Room => client.Room;

    void Until(Func<bool> happened) => battle.Until(() =>
    {
        client.Update();
        return happened();
    });

    /// <summary>Makes an army, or one of its swarms, that is said to belong to somebody.</summary>
    /// <param name="type">Whether a player is said to lead it, or a bot.</param>
    public SharedObject Make(string template, int ownerId, byte type = UnitValues.Player, bool isRooms = false, Vector3 at = default)
    {
        var record = new UnitValues { OwnerID = ownerId, PlayerType = type, IsActive = 1 }.WriteBytes();
        return Room.Objects.Make(group: 0, isRooms, template, at, record)!;
    }

    void IRoomScene.Load(string map, Action loaded) => loaded();
    bool IRoomScene.Create(SharedObject made) => true;
    void IRoomScene.Destroy(SharedObject gone)
    {
    }
}
