namespace Skirmora.Tests;

/// <summary>The hostile player: a peer without a game, who sends what it likes. Who comes first into a room is its master.</summary>
sealed class Loki : IRoomScene
{
    readonly Battle battle;
    readonly RoomClient client;

    /// <param name="version">Only players of the same one meet.</param>
    public Loki(Battle battle, string room = "Valhalla", string application = "Skirmora", string version = "1.0")
    {
        this.battle = battle;
        // Several may come, and the same player can't be there twice.
        var id = $"id of Loki {Guid.NewGuid()}";
        client = new(this, () => battle.Now, id)
        {
            Regions = [new("here", _ => new LocalConnection(battle.Service, id))],
            Nick = "<size=900>\U0001F600 Loki",
        };
        client.Connect(application, version, "here");
        Until(() => client.IsReady);
        Enter(room);
    }

    public CurrentRoom Room => client.Room;

    /// <summary>What it tells about its objects twice a second.</summary>
    public Action<List<Value>> Stream { get; set; } = _ => { };

    /// <summary>Goes into a room, also after it was thrown out.</summary>
    public void Enter(string room)
    {
        if (!client.IsConnected)
        {
            client.Reconnect();
            Until(() => client.IsReady);
        }
        client.JoinOrCreate(room, new RoomOptions());
        Until(() => Room.IsJoined);
    }

    /// <summary>Leaves the room and is back at once, with another number.</summary>
    public void ComeAndGo()
    {
        var room = Room.Name;
        client.LeaveRoom();
        Live();
        client.Join(room);
        Live();
    }

    /// <summary>Takes in and sends what is due. Called every frame.</summary>
    public void Live() => client.Update();

    void Until(Func<bool> happened) => battle.Until(() =>
    {
        Live();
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

    bool IRoomScene.Create(SharedObject made)
    {
        made.Stream(state => Stream(state), _ => { });
        return true;
    }

    void IRoomScene.Destroy(SharedObject gone)
    {
    }
}
