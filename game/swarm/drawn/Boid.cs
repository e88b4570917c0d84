namespace Skirmora.SwarmLogic;

/// <summary>
/// One visible unit of a swarm: a soldier, the hero, or a companion such as a dragon or a catapult. It has a fixed place in the swarm, and runs there
/// if necessary.
/// </summary>
/// <remarks>Units come from the <see cref="BoidPool"/>, which updates all that are in use in a single loop.</remarks>
public sealed partial class Boid(BoidPool pool, BoidPool.PoolType kind, Sprite sprite) : Component
{
    /// <summary>Seconds that it takes a unit to run to its place.</summary>
    const float RunTime = 2;

    /// <summary>How many seconds a free soldier cheers before he runs to the swarm.</summary>
    const float CheerTime = 1.2f;

    /// <summary>Rate, per second, at which the hero closes in on his place at the front.</summary>
    const float HeroHaste = MathF.PI / 2;

    /// <summary>Rate, per second, at which a unit moves away from the sea.</summary>
    const float ShoreHaste = 8;

    /// <summary>Rate, per second, at which a soldier's drawn size approaches its new value.</summary>
    const float GrowthHaste = 4;

    /// <summary>The scale of a flying unit. It is drawn above all others, and larger, so that players notice it.</summary>
    const float SizeOfFlier = 1.4f;

    /// <summary>How many seconds it takes a soldier to fade in or out.</summary>
    const float FadeTime = 0.2f;

    /// <summary>Smaller differences in size are ignored.</summary>
    const float LeastGrowth = 0.01f;

    /// <summary>The pictures of all kinds of unit except soldiers, whose pictures depend on the army's colour.</summary>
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

    /// <summary>Where the run began, relative to the swarm.</summary>
    Vector3 runsFrom;
    double runsSince;
    bool isRunning;

    /// <summary>Whether the soldier is still running to his swarm from far away. He runs in a straight line, even over cliffs and sea.</summary>
    bool isFromAfar;

    /// <summary>How visible the unit is, from 0 to 1.</summary>
    float presence = 1;

    Vector3 staysAt;
    double staysUntil;
    double fallsAt, leavesAt;
    bool isArmysLast;

    public BoidPool.PoolType Kind => kind;

    /// <summary>The unit's place in its swarm, relative to the centre.</summary>
    public Vector3 CurrentLocalPosition { get; private set; }

    /// <summary>The unit's index among those in use.</summary>
    internal int Index { get; set; }

    /// <summary>Makes the unit appear at its place at once.</summary>
    public void Join(Troop parent, Vector3 slot)
    {
        Follow(parent, slot);
        (isRunning, Object.LocalPosition) = (false, parent.OnLand(slot));
    }

    /// <summary>Makes the unit run to its place from its current position.</summary>
    public void WalkTo(Troop parent, Vector3 slot)
    {
        var place = Object.Position;
        Follow(parent, slot);
        Object.Position = place;
        StartRun();
    }

    /// <summary>Makes the unit cheer where the free soldier stood, and then run to its place.</summary>
    /// <param name="isFromAfar">Whether there may be cliffs or sea in the way.</param>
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

    /// <summary>Makes the unit run as soon as the current fight is over.</summary>
    void StartRun() => (isRunning, runsFrom, runsSince) = (true, Object.LocalPosition - pushed, pool.Now + troop!.TimeToVictory);

    /// <summary>Makes the unit die after a delay, and stay on the ground for a while.</summary>
    /// <param name="deactivateBoidInSeconds">Seconds until the unit disappears.</param>
    /// <param name="isArmysLast">Whether this is the army's last unit.</param>
    public void Kill(float deactivateBoidInSeconds, float delay, bool isArmysLast = false)
    {
        (troop, this.isArmysLast) = (null, isArmysLast);
        (fallsAt, leavesAt) = (pool.Now + delay, pool.Now + deactivateBoidInSeconds);
        Object.SetParent(pool.Object);
    }

    /// <summary>Returns the unit to the pool.</summary>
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

    /// <summary>Fades the soldier out where nobody can walk, and in again afterwards.</summary>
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
            // Dead units are drawn below living ones.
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

    /// <summary>Moves the unit towards its place. Returns the movement relative to the swarm.</summary>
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

    /// <param name="haste">Rate, per second, at which the unit closes in.</param>
    void Near(Vector3 place, float haste) =>
        Object.LocalPosition = Vector3.Lerp(Object.LocalPosition, place, 1 - MathF.Exp(-haste * Time.Delta));
}
