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

    /// <summary>
    /// Every player has at least this many enemies, however many players are in the room. The others may all be accounts of one person, who makes no army
    /// with them, or never returns after a fall.
    /// </summary>
    const int FewestEnemies = 2;

    bool spawnNewSwarms;
    double nextBot;

    public static SwarmSpawnController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether bots join the battle by themselves.</summary>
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
        // While the fallen have to wait for the end of a contest, a new bot would have to, too.
        if (SpawnBots && MatchRules.Now.IsWholeRound && !ContestRules.Now.MustWaitAfterDeath && GetNumberOfBots() < CountWantedBots())
            UnitCreator.Instance?.CreateBots(1);
    }

    /// <summary>How many bots this peer runs.</summary>
    public int GetNumberOfBots() => SwarmsController.Instance?.GetAllSwarmGroups().Count(IsOwnBot) ?? 0;

    /// <summary>How many bots the battle needs: one for each free seat, and as many as it takes for everybody to have enemies.</summary>
    static int CountWantedBots()
    {
        var freeSeats = Room.MaxPlayers - Room.Players.Count;
        // Nobody has an army before the battle begins.
        if (TimeController.Instance is not { IsGameRunning: true })
            return freeSeats;
        var armies = SwarmsController.Instance?.GetAllSwarmGroups().Count(static army => army.IsPlayerGroup() && army.IsAlive()) ?? 0;
        return Math.Max(freeSeats, FewestEnemies - Math.Max(0, armies - 1));
    }

    static bool IsOwnBot(SwarmGroupController army) => !army.IsPlayerGroup() && army.IsOwner();

    /// <summary>Removes the newest bots if there are more than the battle needs.</summary>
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
        var bots = (SwarmsController.Instance?.GetAllSwarmGroups() ?? []).Where(IsOwnBot);
        foreach (var army in bots.OrderByDescending(army => army.Object.Get<NetworkView>()!.Shared.Id).Take(GetNumberOfBots() - CountWantedBots()))
            army.Object.Destroy();
    }
}
