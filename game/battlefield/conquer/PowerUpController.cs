namespace Skirmora.ConquerObjects;

/// <summary>Makes shrines rise, one after another, until there is one at each of their places.</summary>
public sealed class PowerUpController(IReadOnlyList<Vector3> powerUpSpawnPoints) : Component, IFrame
{
    /// <summary>The template of shrines.</summary>
    public const string PowerUp = "PowerUp";

    /// <summary>More than any map has places for.</summary>
    const int MostShrines = 16;

    readonly SharedObject?[] shrines = new SharedObject?[powerUpSpawnPoints.Count];
    readonly List<int> free = [];

    /// <summary>The stamp of the last shrine; 0 until the battle has begun.</summary>
    int lastSpawnTime;

    public static PowerUpController? Instance { get => field.OrNone(); private set; }

    public static SceneObject Build(IReadOnlyList<Vector3> places) => new("shrines") { Components = { new PowerUpController(places) } };

    /// <summary>Shrines belong to the room.</summary>
    public static void Register() =>
        Multiplayer.Register(PowerUp, ConquerTemplates.BuildShrine, ofPlayer: 0, ofRoom: MostShrines, isHonest: made => FindPoint(made) != null);

    /// <summary>The place that a shrine is made for, if it is free.</summary>
    static int? FindPoint(SharedObject made) =>
        made.Values is [var point] && point.TryGet(out int index) && Instance?.IsFree(index) == true ? index : null;

    /// <summary>
    /// Shrines are permanent. Anyone who could remove them would always have a new one, full of power. Only a shrine that this peer made after it was
    /// cut off gives way to the real one, or disappears.
    /// </summary>
    bool IsFree(int index) =>
        index >= 0 && index < shrines.Length && (shrines[index] is not { } shrine || WasRefused(shrine) || Multiplayer.IsCatchingUp);

    /// <summary>Whether this peer made the shrine as its connection broke, and the room already had another master when it heard about it.</summary>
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

    /// <summary>A shrine has risen. Called on every peer, so that any of them can become master.</summary>
    public void SetupNewPowerUp(SharedObject made, SceneObject shrine)
    {
        if (FindPoint(made) is not { } index)
            return;
        (shrines[index], shrine.Position) = (made, powerUpSpawnPoints[index]);
        lastSpawnTime = Stamps.At(made.MadeAt);
    }
}
