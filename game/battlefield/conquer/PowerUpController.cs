namespace Skirmora.ConquerObjects;

/// <summary>Makes shrines rise, one after another, until there is one at each of their places.</summary>
public sealed class PowerUpController(IReadOnlyList<Vector3> powerUpSpawnPoints) : Component, IFrame
{
    /// <summary>The template of shrines.</summary>
    public const string PowerUp = "PowerUp";

    /// <summary>An upper limit for the number of shrines. No map has this many places for them.</summary>
    const int MostShrines = 16;

    readonly SharedObject?[] shrines = new SharedObject?[powerUpSpawnPoints.Count];
    readonly List<int> free = [];

    /// <summary>The shared-clock timestamp at which the last shrine rose; 0 until the battle has begun.</summary>
    int lastSpawnTime;

    public static PowerUpController? Instance { get => field.OrNone(); private set; }

    public static SceneObject Build(IReadOnlyList<Vector3> places) => new("shrines") { Components = { new PowerUpController(places) } };

    /// <summary>Registers shrines as objects that belong to the room, not to a player.</summary>
    public static void Register() =>
        Multiplayer.Register(PowerUp, ConquerTemplates.BuildShrine, ofPlayer: 0, ofRoom: MostShrines, isHonest: made => FindPoint(made) != null);

    /// <summary>The index of a new shrine's place; null if that place isn't free.</summary>
    static int? FindPoint(SharedObject made) =>
        made.Values is [var point] && point.TryGet(out int index) && Instance?.IsFree(index) == true ? index : null;

    /// <summary>
    /// Whether a shrine can be created at this place. Existing shrines can't be replaced; otherwise, cheaters could get new power-ups at any time.
    /// There are two exceptions: a shrine that the room refused, and any shrine while this peer is catching up after joining or reconnecting.
    /// </summary>
    bool IsFree(int index) =>
        index >= 0 && index < shrines.Length && (shrines[index] is not { } shrine || WasRefused(shrine) || Multiplayer.IsCatchingUp);

    /// <summary>
    /// Whether this peer made the shrine while it was losing its connection, and the room refused it because another peer was already master.
    /// </summary>
    static bool WasRefused(SharedObject shrine) =>
        !shrine.IsAlive && shrine.Maker == Multiplayer.Client.LocalPlayer.Actor && shrine.MadeAt < Multiplayer.Client.Room.HeardAgainAt;

    protected override void Activated() => Instance = this;

    void IFrame.Frame()
    {
        if (Multiplayer.Client.Room is not { IsMaster: true, IsBehind: false } || !MatchRules.Now.IsWholeRound || TimeController.Instance is not { IsGameRunning: true })
            return;
        var now = Multiplayer.Client.Stamp;
        if (lastSpawnTime == 0)
            lastSpawnTime = now;
        else if (Stamps.Between(lastSpawnTime, now) >= Balancing.Instance.PowerUpSpawnFrequence * 1000)
            SpawnNewPowerUp();
    }

    void SpawnNewPowerUp()
    {
        lastSpawnTime = Multiplayer.Client.Stamp;
        if (GetFreeSpawnPoint() is { } index)
            Multiplayer.Client.Room.Objects.MakeForRoom(PowerUp, powerUpSpawnPoints[index], index);
    }

    int? GetFreeSpawnPoint()
    {
        free.Clear();
        for (var i = 0; i < shrines.Length; i++)
            if (IsFree(i))
                free.Add(i);
        return free.Count == 0 ? null : Dice.Rules.Pick(free);
    }

    /// <summary>
    /// Moves a new shrine to its place, and remembers that the place is taken. Called on every peer, because any of them can become master.
    /// </summary>
    public void SetupNewPowerUp(SharedObject made, SceneObject shrine)
    {
        if (FindPoint(made) is not { } index)
            return;
        (shrines[index], shrine.Position) = (made, powerUpSpawnPoints[index]);
        lastSpawnTime = Stamps.At(made.MadeAt);
    }
}
