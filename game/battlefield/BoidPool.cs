namespace Skirmora;

/// <summary>
/// Keeps visible units ready for all swarms, so that none has to be created in the middle of a battle. Each frame, one loop updates all units in use.
/// </summary>
public sealed class BoidPool : Component, IFrame
{
    /// <summary>The kinds of drawn units.</summary>
    public enum PoolType
    {
        Soldier1 = 0,
        Hero1 = 3,
        Hero2,
        Hero3,
        Catapult,
        Ballista,
        Goat,
        Dragon,
        Hero4,
        Hero5,
        Hero6,
        GoldenGoat,
    }

    /// <summary>How many seconds all units stand still when an army is wiped out.</summary>
    const float Standstill = 0.12f;

    readonly Dictionary<PoolType, Stack<Boid>> free = [];
    readonly List<Boid> inUse = [];
    double standsUntil;

    public static BoidPool? Instance { get => field.OrNone(); private set; }

    /// <summary>The clock that animates all units. It can stop while the battle continues.</summary>
    internal double Now { get; private set; }

    public static bool IsHero(PoolType kind) =>
        kind is PoolType.Hero1 or PoolType.Hero2 or PoolType.Hero3 or PoolType.Hero4 or PoolType.Hero5 or PoolType.Hero6;

    protected override void Created()
    {
        Instance = this;
        foreach (var kind in Enum.GetValues<PoolType>())
            for (var left = FirstUnits(kind); left > 0; left--)
                Free(kind).Push(Make(kind));
    }

    /// <summary>How many units of each kind exist from the start.</summary>
    static int FirstUnits(PoolType kind) => kind switch
    {
        PoolType.Soldier1 => 1000,
        PoolType.GoldenGoat => 2,
        _ => IsHero(kind) ? 10 : 5,
    };

    /// <summary>Takes a unit from the pool; null if there is no such kind.</summary>
    public Boid? GetPooledObject(PoolType poolType)
    {
        if (!Enum.IsDefined(poolType))
            return null;
        var boid = Free(poolType).TryPop(out var spare) ? spare : Make(poolType);
        boid.Index = inUse.Count;
        inUse.Add(boid);
        return boid;
    }

    public void FreePooledObject(Boid boid)
    {
        boid.Object.IsActiveSelf = false;
        boid.Object.SetParent(Object, keepWorldPlace: false);
        var last = inUse[^1];
        (inUse[boid.Index], last.Index) = (last, boid.Index);
        inUse.RemoveAt(inUse.Count - 1);
        Free(boid.Kind).Push(boid);
    }

    Stack<Boid> Free(PoolType kind)
    {
        if (!free.TryGetValue(kind, out var boids))
            free.Add(kind, boids = []);
        return boids;
    }

    Boid Make(PoolType kind)
    {
        var sprite = new Sprite();
        var boid = new Boid(this, kind, sprite);
        Object.Children.Add(new SceneObject(kind.ToString()) { IsActiveSelf = false, Components = { sprite, boid } });
        return boid;
    }

    /// <summary>Freezes all units for a moment to emphasise the final blow.</summary>
    internal void StandStill() => standsUntil = Time.Now + Standstill;

    void IFrame.Frame()
    {
        if (Time.Delta == 0 || Time.Now < standsUntil)
            return;
        Now += Time.Delta;
        // Backwards, because units may return to the pool during the loop.
        for (var i = inUse.Count - 1; i >= 0; i--)
            inUse[i].Live();
    }
}
