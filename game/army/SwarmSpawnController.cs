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

    /// <summary>If there is no fight for this many seconds, bots come even into a full room. New armies are protected for half as long.</summary>
    const int Patience = 40;

    bool spawnNewSwarms;
    double nextBot;

    /// <summary>Grows by 1 in each second in which nobody can fight, up to <see cref="Patience"/>, and falls by 1 in every other.</summary>
    int secondsWithoutFight;

    /// <summary>How many bots the battle needs even if the room is full.</summary>
    int fewestBots;

    public static SwarmSpawnController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether bots join the battle by themselves.</summary>
    public bool SpawnBots { get; init; } = true;

    static CurrentRoom Room => Multiplayer.Client.Room;

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        After(InitDelay, Init);
        Every(1, LookForFight, firstAfter: 1);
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
        if (ManagesBots && !ContestRules.Now.MustWaitAfterDeath && SpareBots < 0)
            UnitCreator.Instance?.CreateBots(1);
    }

    /// <summary>
    /// Called every second on every peer, because any of them may become master. A fight takes two armies that can be beaten: protected ones can't beat anybody,
    /// either. Even where everybody attacks all the time, there are two for most of it.
    /// </summary>
    void LookForFight()
    {
        if (Room.IsBehind || ContestRules.Now.MustWaitAfterDeath || GameController.Instance is { CurrentMatch: GameController.MatchState.Prepared })
            return;
        var canFight = FreeSeats >= FewestEnemies || Armies.Count(CanPlayerBeBeaten) >= 2;
        secondsWithoutFight = Math.Clamp(secondsWithoutFight + (canFight ? -1 : 1), 0, Patience);
        if (secondsWithoutFight is 0 or Patience)
            fewestBots = secondsWithoutFight == 0 ? 0 : FewestEnemies;
    }

    static List<SwarmGroupController> Armies => SwarmsController.Instance?.GetAllSwarmGroups() ?? [];

    static bool CanPlayerBeBeaten(SwarmGroupController army) => army.IsPlayerGroup() && army.GetSwarms().Exists(static swarm => swarm.IsVulnerable);

    static int FreeSeats => Room.MaxPlayers - Room.Players.Count;

    /// <summary>How many more bots there are than the battle needs: one for each free seat, and enemies for everybody if the players don't fight each other.</summary>
    int SpareBots => GetNumberOfBots() - Math.Max(FreeSeats, fewestBots);

    /// <summary>Whether bots join and leave the battle by themselves.</summary>
    bool ManagesBots => SpawnBots && MatchRules.Now.IsWholeRound;

    /// <summary>Whether a fallen bot stays away, because the battle doesn't need it any more. So nobody sees it vanish.</summary>
    public bool MayBotStayAway => ManagesBots && !Room.IsBehind && SpareBots > 0;

    /// <summary>How many bots this peer runs.</summary>
    public int GetNumberOfBots() => Armies.Count(IsOwnBot);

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
        foreach (var army in Armies.Where(IsOwnBot).OrderByDescending(army => army.Object.Get<NetworkView>()!.Shared.Id).Take(SpareBots))
            army.Object.Destroy();
    }
}
