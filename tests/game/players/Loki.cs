namespace Skirmora.Tests;

/// <summary>The hostile player: a peer without a game, who sends what he likes. If he is the first in a room, he is its master.</summary>
sealed class Loki : IRoomScene
{
    readonly Battle battle;
    readonly RoomClient client;
    readonly Action connect;

    /// <param name="version">Only players of the same version meet.</param>
    public Loki(Battle battle, string room = "Valhalla", string application = "Skirmora", string version = "1.0")
    {
        this.battle = battle;
        // A room admits each id only once, so every Loki needs his own.
        var id = $"id of Loki {Guid.NewGuid()}";
        client = new(this, () => battle.Now, id)
        {
            Regions = [new("here", _ => new LocalConnection(battle.Service, id))],
            Nick = "<size=900>\U0001F600 Loki",
        };
        connect = () => client.Connect(application, version, "here");
        Enter(room);
    }

    public CurrentRoom Room => client.Room;

    /// <summary>What he sends about his objects twice a second.</summary>
    public Action<List<Value>> Stream { get; set; } = _ => { };

    /// <summary>Enters a room, even after he was thrown out.</summary>
    public void Enter(string room)
    {
        connect();
        Until(() => client.IsReady);
        client.JoinOrCreate(room, new RoomOptions());
        Until(() => Room.IsJoined);
    }

    /// <summary>Leaves the room and returns at once, with a new player number.</summary>
    public void ComeAndGo()
    {
        var room = Room.Name;
        client.LeaveRoom();
        Live();
        client.Join(room);
        Live();
    }

    public void Leave() => client.LeaveRoom();

    /// <summary>Receives and sends what is due. Called every frame.</summary>
    public void Live() => client.Update();

    void Until(Func<bool> happened) => battle.Until(() =>
    {
        Live();
        return happened();
    });

    /// <summary>Creates an army or a swarm that claims to belong to this owner.</summary>
    /// <param name="type">Whether it claims to be led by a player or by a bot.</param>
    /// <param name="appearsAt">Where the swarm enters the battlefield.</param>
    public SharedObject Make(string template, int ownerId, byte type = UnitValues.Player, bool belongsToRoom = false, Vector3 at = default, Vector2 appearsAt = default)
    {
        var record = new UnitValues { OwnerID = ownerId, PlayerType = type, IsActive = 1, SpawnPosition = appearsAt }.WriteBytes();
        return Room.Objects.Make(group: 0, belongsToRoom, template, at, record)!;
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
