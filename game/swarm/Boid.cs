using SwarmAnimation = Skirmora.SwarmLogic.SwarmController.SwarmAnimation;

namespace Skirmora.SwarmLogic;

/// <summary>One drawn unit of a swarm: a soldier, the hero, a machine or a beast. It keeps its place in the swarm, and runs there if need be.</summary>
/// <remarks>It comes from the <see cref="BoidPool"/>, whose one loop moves and animates all that are in use.</remarks>
public sealed partial class Boid(BoidPool.PoolType kind, Sprite sprite) : Component
{
    /// <summary>Seconds in which a unit runs to its place.</summary>
    const float RunTime = 2;

    /// <summary>Seconds for which a free soldier cheers before he follows.</summary>
    const float CheerTime = 1.2f;

    /// <summary>The share of its way to the front that the hero covers in a second, at first.</summary>
    const float HeroHaste = MathF.PI / 2;

    /// <summary>The share of its way that a unit gives way to the sea in a second, at first.</summary>
    const float ShoreHaste = 8;

    /// <summary>All kinds but the soldiers, who wear the colour of their army.</summary>
    static readonly Dictionary<BoidPool.PoolType, Figure> Others = new()
    {
        [BoidPool.PoolType.Hero1] = Figure.Find("hero/nurgrim"),
        [BoidPool.PoolType.Hero2] = Figure.Find("hero/mjolnar"),
        [BoidPool.PoolType.Hero3] = Figure.Find("hero/bjoern"),
        [BoidPool.PoolType.Hero4] = Figure.Find("hero/teleporter"),
        [BoidPool.PoolType.Hero5] = Figure.Find("hero/voodoo"),
        [BoidPool.PoolType.Hero6] = Figure.Find("hero/terror-goat"),
        [BoidPool.PoolType.Catapult] = Figure.Find("catapult"),
        [BoidPool.PoolType.Ballista] = Figure.Find("ballista"),
        [BoidPool.PoolType.Goat] = Figure.Find("goat"),
        [BoidPool.PoolType.Dragon] = Figure.Find("dragon"),
        [BoidPool.PoolType.GoldenGoat] = Figure.Find("golden-goat"),
    };

    readonly bool isHero = BoidPool.IsHero(kind);
    SwarmController? swarm;

    /// <summary>Where the run began, as seen from the swarm, which moves on meanwhile.</summary>
    Vector3 runsFrom;
    double runsSince;
    bool isRunning;

    Vector3 cheersAt;
    double cheersUntil;
    double leavesAt;

    public BoidPool.PoolType Kind => kind;

    /// <summary>The unit's place in its swarm, from the middle.</summary>
    public Vector3 CurrentLocalPosition { get; private set; }

    /// <summary>The unit's number among those in use.</summary>
    internal int Index { get; set; }

    /// <summary>Stands in its place at once.</summary>
    public void Join(SwarmController parent, Vector3 slot)
    {
        Follow(parent, slot);
        (isRunning, Object.LocalPosition) = (false, parent.OnLand(slot));
    }

    /// <summary>Runs to its place from where it stands.</summary>
    public void WalkTo(SwarmController parent, Vector3 slot)
    {
        var place = Object.Position;
        Follow(parent, slot);
        Object.Position = place;
        StartRun();
    }

    /// <summary>Cheers where it stood as a free soldier, and comes running.</summary>
    public void Collect(SwarmController parent, Vector3 slot, Vector3 origin)
    {
        Follow(parent, slot);
        (Object.Position, cheersAt, cheersUntil) = (origin, origin, Time.Now + CheerTime);
        Show(SwarmAnimation.Collect, Figure.AnyFrontFacing());
    }

    void Follow(SwarmController parent, Vector3 slot)
    {
        CurrentLocalPosition = slot;
        if (swarm == parent)
            return;
        (swarm, cheersUntil) = (parent, 0);
        figure = Others.GetValueOrDefault(kind) ?? parent.ParentGroup!.SoldierFigure;
        Object.SetParent(parent.BoidParent, keepWorldPlace: false);
        Object.IsActiveSelf = true;
        SetAlpha(parent.BoidAlpha);
        Show(parent.SwarmAtTarget ? SwarmAnimation.Idle : SwarmAnimation.Move, parent.Facing);
    }

    void StartRun() => (isRunning, runsFrom, runsSince) = (true, Object.LocalPosition, Time.Now);

    /// <summary>Falls, and lies there for some seconds while the others go on.</summary>
    public void Kill(float deactivateBoidInSeconds)
    {
        swarm = null;
        leavesAt = Time.Now + deactivateBoidInSeconds;
        Object.SetParent(BoidPool.Instance!.Object);
        Show(SwarmAnimation.BoidDeath, book.Facing);
    }

    /// <summary>Goes back to the pool.</summary>
    public void Release()
    {
        swarm = null;
        BoidPool.Instance?.FreePooledObject(this);
    }

    public void SetAlpha(float alpha) => sprite.Alpha = alpha;

    /// <summary>Lives through a frame.</summary>
    internal void Live()
    {
        if (swarm == null)
            Lie();
        else if (cheersUntil > 0)
            Cheer();
        else if (isRunning)
        {
            var way = Run() + swarm.SwarmDirection * (swarm.SwarmSpeedPerSecond * Time.Delta);
            TurnPages(way.Length(), Figure.FacingOf(way));
        }
        else
        {
            if (isHero)
                Near(swarm.OnLand(swarm.FrontEdge), HeroHaste);
            else if (swarm.OnLand(CurrentLocalPosition) is var place && place != Object.LocalPosition)
                Near(place, ShoreHaste);
            TurnPages(swarm.SwarmSpeedPerSecond * Time.Delta, swarm.Facing);
        }
    }

    void Lie()
    {
        book.Advance(Time.Delta);
        ShowPage();
        if (Time.Now >= leavesAt)
            Release();
    }

    void Cheer()
    {
        Object.Position = cheersAt;
        book.Advance(Time.Delta);
        ShowPage();
        if (Time.Now < cheersUntil)
            return;
        cheersUntil = 0;
        StartRun();
    }

    /// <summary>Moves on to its place and tells how far, as seen from the swarm.</summary>
    Vector3 Run()
    {
        var done = Math.Min(1, (float)(Time.Now - runsSince) / RunTime);
        isRunning = done < 1;
        var place = Vector3.Lerp(runsFrom, swarm!.OnLand(CurrentLocalPosition), Ease.OutSine(done));
        var way = place - Object.LocalPosition;
        Object.LocalPosition = place;
        return way;
    }

    /// <param name="haste">The share of the way that is covered in a second, at first.</param>
    void Near(Vector3 place, float haste) =>
        Object.LocalPosition = Vector3.Lerp(Object.LocalPosition, place, 1 - MathF.Exp(-haste * Time.Delta));
}
