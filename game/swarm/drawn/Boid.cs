namespace Skirmora.SwarmLogic;

/// <summary>One drawn unit of a swarm: a soldier, the hero, a machine or a beast. It keeps its place in the swarm, and runs there if necessary.</summary>
/// <remarks>It comes from the <see cref="BoidPool"/>, whose one loop moves and animates all that are in use.</remarks>
public sealed partial class Boid(BoidPool pool, BoidPool.PoolType kind, Sprite sprite) : Component
{
    /// <summary>Seconds that it takes a unit to run to its place.</summary>
    const float RunTime = 2;

    /// <summary>How many seconds a free soldier cheers before he follows.</summary>
    const float CheerTime = 1.2f;

    /// <summary>The share of his way to the front that the hero covers per second, at first.</summary>
    const float HeroHaste = MathF.PI / 2;

    /// <summary>The share of the distance that a unit moves away from the sea per second, at first.</summary>
    const float ShoreHaste = 8;

    /// <summary>The share of his missing size that a soldier gains per second, at first.</summary>
    const float GrowthHaste = 4;

    /// <summary>A flying unit is drawn above all others, large enough not to be overlooked.</summary>
    const float SizeOfFlier = 1.4f;

    /// <summary>Seconds in which a soldier fades, or comes into view again.</summary>
    const float FadeTime = 0.2f;

    /// <summary>A difference in size that nobody notices.</summary>
    const float LeastGrowth = 0.01f;

    /// <summary>All kinds except soldiers, who wear the colour of their army.</summary>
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
    Troop? troop;

    /// <summary>Where the run began, relative to the swarm, which moves on in the meantime.</summary>
    Vector3 runsFrom;
    double runsSince;
    bool isRunning;

    /// <summary>Whether the soldier is still running straight across the island to his swarm, whatever is in his way.</summary>
    bool isFromAfar;

    /// <summary>How visible the unit is, from 0 to 1.</summary>
    float presence = 1;

    Vector3 staysAt;
    double staysUntil;
    double fallsAt, leavesAt;
    bool isArmysLast;

    public BoidPool.PoolType Kind => kind;

    /// <summary>The unit's place in its swarm, relative to the middle.</summary>
    public Vector3 CurrentLocalPosition { get; private set; }

    /// <summary>The unit's index among those in use.</summary>
    internal int Index { get; set; }

    /// <summary>Takes its place at once.</summary>
    public void Join(Troop parent, Vector3 slot)
    {
        Follow(parent, slot);
        (isRunning, Object.LocalPosition) = (false, parent.OnLand(slot));
    }

    /// <summary>Runs to its place from where it is.</summary>
    public void WalkTo(Troop parent, Vector3 slot)
    {
        var place = Object.Position;
        Follow(parent, slot);
        Object.Position = place;
        StartRun();
    }

    /// <summary>Cheers where the free soldier stood, and comes running.</summary>
    /// <param name="isFromAfar">Whether there may be cliffs or sea, at the start or on the way.</param>
    public void Collect(Troop parent, Vector3 slot, Vector3 origin, bool isFromAfar)
    {
        (this.isFromAfar, presence) = (isFromAfar, !isFromAfar || IsWalkable(origin) ? 1 : 0);
        Follow(parent, slot);
        Stay(origin, CheerTime);
        Show(SwarmAnimation.Collect, Figure.AnyFrontFacing());
    }

    void Follow(Troop parent, Vector3 slot)
    {
        CurrentLocalPosition = slot;
        if (troop == parent)
            return;
        (troop, staysUntil) = (parent, 0);
        Object.SetParent(parent.Place, keepWorldPlace: false);
        Object.IsActiveSelf = true;
        SetAlpha(parent.Alpha);
        if (kind == BoidPool.PoolType.Dragon)
            (sprite.Order, sprite.Stretch) = (1, new(SizeOfFlier));
        WearColor(parent);
    }

    void WearColor(Troop parent)
    {
        figure = FigureIn(parent);
        if (parent.Stands)
            Show(SwarmAnimation.Idle, Figure.AnyFrontFacing());
        else
            Show(SwarmAnimation.Move, parent.Facing);
    }

    Figure FigureIn(Troop parent) => Others.GetValueOrDefault(kind) ?? parent.SoldierFigure;

    void Stay(Vector3 place, float seconds) => (Object.Position, staysAt, staysUntil) = (place, place, pool.Now + seconds);

    /// <summary>Starts running as soon as the fight is over; until then the rows stand still.</summary>
    void StartRun() => (isRunning, runsFrom, runsSince) = (true, Object.LocalPosition - pushed, pool.Now + troop!.TimeToVictory);

    /// <summary>Falls after a moment, and lies there while the others move on.</summary>
    /// <param name="deactivateBoidInSeconds">Seconds until the unit is gone.</param>
    /// <param name="isArmysLast">Whether this is the army's last unit.</param>
    public void Kill(float deactivateBoidInSeconds, float delay, bool isArmysLast = false)
    {
        (troop, this.isArmysLast) = (null, isArmysLast);
        (fallsAt, leavesAt) = (pool.Now + delay, pool.Now + deactivateBoidInSeconds);
        Object.SetParent(pool.Object);
    }

    /// <summary>Goes back to the pool.</summary>
    public void Release()
    {
        troop = null;
        push = pushed = default;
        (isFromAfar, presence) = (false, 1);
        (sprite.Flash, sprite.Order, flashesUntil) = (Color.Clear, 0, 0);
        pool.FreePooledObject(this);
    }

    public void SetAlpha(float alpha) => sprite.Alpha = alpha * presence;

    static bool IsWalkable(Vector3 place) => EnvironmentController.Instance?.IsWalkable(place) != false;

    /// <summary>Called in every frame while the unit is in use.</summary>
    internal void Live()
    {
        if (pushed != default)
            Object.LocalPosition -= pushed;
        Act();
        if (troop != null && (isFromAfar || presence < 1))
            Fade(troop);
        Feel();
        if (troop != null && (isHero || kind == BoidPool.PoolType.Soldier1) && MathF.Abs(troop.SoldierSize - sprite.Stretch.X) > LeastGrowth)
            sprite.Stretch = Vector2.Lerp(sprite.Stretch, new(troop.SoldierSize), 1 - MathF.Exp(-GrowthHaste * Time.Delta));
    }

    void Act()
    {
        if (troop == null)
            Fall();
        else if (staysUntil > 0)
            Wait(troop);
        else if (isRunning)
        {
            var way = Run() + troop.Direction * (troop.Speed * Time.Delta);
            TurnPages(way.Length(), Figure.FacingOf(way));
        }
        else
        {
            if (isHero)
                Near(troop.OnLand(troop.FrontEdge), HeroHaste);
            else if (troop.OnLand(CurrentLocalPosition) is var place && place != Object.LocalPosition)
                Near(place, ShoreHaste);
            TurnPages(troop.Speed * Time.Delta, troop.Facing);
        }
    }

    /// <summary>Fades soldiers out where nobody can walk.</summary>
    void Fade(Troop parent)
    {
        var step = Time.Delta / FadeTime;
        presence = Math.Clamp(presence + (isFromAfar && !IsWalkable(Object.Position) ? -step : step), 0, 1);
        SetAlpha(parent.Alpha);
    }

    void Fall()
    {
        if (pool.Now >= fallsAt && Shown != SwarmAnimation.BoidDeath)
        {
            Show(SwarmAnimation.BoidDeath, book.Facing);
            Flash(Struck);
            Push(toEnemy * -Throw, 0);
            // The living walk on top of the fallen.
            sprite.Order = -1;
            if (isArmysLast)
                pool.StandStill();
        }
        book.Advance(Time.Delta);
        ShowPage();
        if (pool.Now >= leavesAt)
            Release();
    }

    void Wait(Troop parent)
    {
        Object.Position = staysAt;
        book.Advance(Time.Delta);
        ShowPage();
        if (pool.Now < staysUntil)
            return;
        staysUntil = 0;
        if (figure != FigureIn(parent))
        {
            WearColor(parent);
            Flash(Struck);
        }
        StartRun();
    }

    /// <summary>Moves towards its place and returns how far, relative to the swarm.</summary>
    Vector3 Run()
    {
        var done = Math.Clamp((float)(pool.Now - runsSince) / RunTime, 0, 1);
        isRunning = done < 1;
        isFromAfar &= isRunning;
        var place = Vector3.Lerp(runsFrom, troop!.OnLand(CurrentLocalPosition), Ease.OutSine(done));
        var way = place - Object.LocalPosition;
        Object.LocalPosition = place;
        return way;
    }

    /// <param name="haste">The share of the distance that is covered per second, at first.</param>
    void Near(Vector3 place, float haste) =>
        Object.LocalPosition = Vector3.Lerp(Object.LocalPosition, place, 1 - MathF.Exp(-haste * Time.Delta));
}
