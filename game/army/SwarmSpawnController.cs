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
    /// with them, never returns after a fall, or gives each army up before it can be beaten.
    /// </summary>
    const int FewestEnemies = 2;

    /// <summary>After so many looks, even those who came last would be fighting: a look every few seconds, and new armies are protected at first.</summary>
    const int MostDoubts = 12;

    bool spawnNewSwarms;
    double nextLook;

    /// <summary>How many more looks found that too few of the players could be beaten than found enough, up to <see cref="MostDoubts"/>.</summary>
    int doubts;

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
        if (!spawnNewSwarms || Time.Now < nextLook || GameController.Instance is { CurrentMatch: GameController.MatchState.Prepared })
            return;
        nextLook = Time.Now + Dice.Rules.Float(2, 5);
        // While the fallen have to wait for the end of a contest, a new bot would have to, too.
        if (!SpawnBots || !MatchRules.Now.IsWholeRound || ContestRules.Now.MustWaitAfterDeath)
            return;
        var armies = SwarmsController.Instance?.GetAllSwarmGroups() ?? [];
        if (Room.Players.Count > FewestEnemies)
            doubts = Math.Clamp(doubts + (armies.Count(CanPlayerBeBeaten) > FewestEnemies ? -1 : 1), 0, MostDoubts);
        if (Room is not { IsMaster: true, IsBehind: false })
            return;
        if (SpareBots < 0)
            UnitCreator.Instance?.CreateBots(1);
        // Nobody sees a bot vanish: it only doesn't return from its fall.
        else if (SpareBots > 0)
            armies.Find(static army => IsOwnBot(army) && !army.IsAlive())?.Object.Destroy();
    }

    static bool CanPlayerBeBeaten(SwarmGroupController army) => army.IsPlayerGroup() && army.GetSwarms().Exists(static swarm => !swarm.IsInvincible());

    /// <summary>How many bots this peer runs.</summary>
    public int GetNumberOfBots() => SwarmsController.Instance?.GetAllSwarmGroups().Count(IsOwnBot) ?? 0;

    /// <summary>How many more bots there are than the battle needs: one for each free seat, and enemies for everybody if the players don't fight each other.</summary>
    int SpareBots => GetNumberOfBots() - Math.Max(Room.MaxPlayers - Room.Players.Count, doubts == MostDoubts ? FewestEnemies : 0);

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
        foreach (var army in bots.OrderByDescending(army => army.Object.Get<NetworkView>()!.Shared.Id).Take(SpareBots))
            army.Object.Destroy();
    }
}
