namespace Skirmora.SwarmLogic;

/// <summary>Scatters free soldiers over the battlefield, and fills the room with bots.</summary>
public sealed class SwarmSpawnController : Component, IStep
{
    /// <summary>Seconds until the free soldiers appear on a new battlefield.</summary>
    const float InitDelay = 2;

    /// <summary>How many groups of free soldiers there are.</summary>
    const int MaxFreeSoldiers = 496;

    /// <summary>The area with free soldiers is this much narrower and shorter than the field, in units.</summary>
    const int Margin = 30;

    bool spawnNewSwarms;
    double nextBot;

    public static SwarmSpawnController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether bots take the room's free seats.</summary>
    public bool SpawnBots { get; init; } = true;

    static CurrentRoom Room => Multiplayer.Client.Room;

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        After(InitDelay, Init);
        Hear(Multiplayer.OnPlayerEntered, _ => this.AnswerSoon(MakeRoomForPlayers));
        // The previous master may have lost its connection before it could remove a bot for a new player.
        Hear(Multiplayer.OnMasterChanged, _ => this.AnswerSoon(MakeRoomForPlayers));
    }

    void Init()
    {
        spawnNewSwarms = SceneObject.AllWithTag(SwarmSpawnPoint.Tag).Count > 0;
        if (Room.IsJoined && EnvironmentController.Instance is { } field && UnitCreator.Instance is { } creator)
            SpawnFreeBoids(MaxFreeSoldiers, field.GetEnvironmentDimension() - new Vector2(Margin), creator);
    }

    /// <summary>Places the groups at random, using the room's seed, so that all peers see the same ones.</summary>
    static void SpawnFreeBoids(int count, Vector2 area, UnitCreator creator)
    {
        var dice = RoomSeed.NewDice();
        var (width, depth) = ((int)area.X / 2, (int)area.Y / 2);
        for (; count > 0; count--)
        {
            var x = dice.Int(-width, width);
            creator.CreateFreeBoid(new(x, 0, dice.Int(-depth, depth)));
        }
    }

    void IStep.Step()
    {
        // No bots are created before the round begins: they would start walking while all others stand still.
        if (!spawnNewSwarms || Room is not { IsMaster: true, IsBehind: false } || Time.Now < nextBot || GameController.Instance is { CurrentMatch: GameController.MatchState.Prepared })
            return;
        nextBot = Time.Now + Dice.Rules.Float(2, 5);
        if (SpawnBots && GetNumberOfBots() + Room.Players.Count < Room.MaxPlayers)
            UnitCreator.Instance?.CreateBots(1);
    }

    /// <summary>How many bots this peer runs.</summary>
    public int GetNumberOfBots() => SwarmsController.Instance?.GetAllSwarmGroups().Count(IsOwnBot) ?? 0;

    static bool IsOwnBot(SwarmGroupController army) => !army.IsPlayerGroup() && army.IsOwner();

    /// <summary>Removes the newest bots if the room has more armies than seats.</summary>
    void MakeRoomForPlayers()
    {
        if (!Room.IsMaster)
            return;
        // This peer is cut off. A new master may already have removed some bots, and not the ones that we would pick, so try again later.
        if (Room.IsBehind)
        {
            this.AnswerSoon(MakeRoomForPlayers);
            return;
        }
        var surplus = GetNumberOfBots() + Room.Players.Count - Room.MaxPlayers;
        var bots = (SwarmsController.Instance?.GetAllSwarmGroups() ?? []).Where(IsOwnBot);
        foreach (var army in bots.OrderByDescending(army => army.Object.Get<NetworkView>()!.Shared.Id).Take(surplus))
            army.Object.Destroy();
    }
}
