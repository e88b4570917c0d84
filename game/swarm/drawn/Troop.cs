using PoolType = Skirmora.BoidPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>The visible units of a swarm. A large swarm shows fewer soldiers than it has, and none are drawn while it is out of view.</summary>
public sealed class Troop
{
    /// <summary>Seconds between the first and the last death in a fight.</summary>
    const float FallingTime = 0.3f;

    /// <summary>When the last soldier of a beaten swarm is hit, in seconds from the start of the fight.</summary>
    public const float LastBlow = Boid.ImpactTime + FallingTime;

    readonly IDrawnSwarm swarm;
    readonly TroopGround ground = new();
    readonly List<Boid> soldiers = [];
    Boid? hero;

    /// <summary>When the last hit of the current fight lands.</summary>
    double fightsUntil;

    /// <summary>How many soldiers still have to move into the gaps that the lost ones have left.</summary>
    int gaps;

    /// <param name="place">Holds the units. It is active while the swarm is in view.</param>
    public Troop(IDrawnSwarm swarm, SceneObject place)
    {
        (this.swarm, Place) = (swarm, place);
        Companions = new(swarm, this);
    }

    public Companions Companions { get; }

    /// <summary>The radius of the circle in which the soldiers stand.</summary>
    public float Radius => ground.Radius;

    /// <summary>Whether most of the soldiers that should be drawn are missing.</summary>
    public bool IsThinnedOut => soldiers.Count < TroopSize.Of(swarm.BoidCount) / 2;

    /// <summary>Seconds until the last hit of the current fight lands.</summary>
    public float TimeToVictory => (float)Math.Max(0, fightsUntil - Time.Now);

    // Properties that the units need.
    internal SceneObject Place { get; }
    internal bool IsSeen => Place.IsActive;
    internal Vector3 Direction => swarm.SwarmDirection;
    internal float Speed => swarm.SwarmSpeedPerSecond;
    internal bool Stands => swarm.SwarmAtTarget;
    internal int Facing => Figure.FacingOf(swarm.SwarmDirection);
    internal Figure SoldierFigure => swarm.SoldierFigure;

    /// <summary>The size at which soldiers and hero are drawn.</summary>
    internal float SoldierSize { get; private set; } = 1;

    /// <summary>
    /// The hero's place at the front, relative to the centre. Before the swarm first walks, that is the edge nearest the bottom of the screen, where
    /// nobody hides him.
    /// </summary>
    internal Vector3 FrontEdge => (swarm.SwarmDirection == default ? -Vector3.UnitZ : swarm.SwarmDirection) * swarm.GetRadius();

    /// <summary>The opacity of all units, from 0 to 1.</summary>
    internal float Alpha
    {
        get;
        set
        {
            field = value;
            for (var i = 0; i < soldiers.Count; i++)
                soldiers[i].SetAlpha(value);
            Companions.SetAlpha(value);
            hero?.SetAlpha(value);
        }
    } = 1;

    /// <summary>Moves a place in the circle away from the sea, if necessary.</summary>
    internal Vector3 OnLand(Vector3 place) => ground.OnLand(place);

    /// <summary>Updates the soldiers' size and places. Called in every physics step.</summary>
    internal void Follow()
    {
        if (soldiers.Count > 0)
            SoldierSize = ground.SizeOfEach(soldiers.Count);
        if (!IsSeen)
            return;
        ground.LookForShore(Place.Position);
        if (gaps > 0 && TimeToVictory == 0)
            CloseGap();
    }

    /// <summary>Moves one soldier into a gap. The others follow in later steps.</summary>
    void CloseGap()
    {
        gaps--;
        if (soldiers.Count > 0)
            soldiers[Dice.Effects.Int(0, soldiers.Count)].WalkTo(this, ground.FindPlaceAmong(soldiers));
    }

    /// <summary>Draws all units that belong to the swarm.</summary>
    public void Show()
    {
        ShowHero();
        Fit(addsMissing: true);
        Companions.Show();
    }

    public void ShowHero()
    {
        if (hero == null && IsSeen && swarm is { HasHero: true, IsGoldenGoat: false, HeroKind: { } kind })
            hero = Draw(kind, FrontEdge);
    }

    /// <summary>Returns all units to the pool.</summary>
    public void Release()
    {
        for (var i = 0; i < soldiers.Count; i++)
            soldiers[i].Release();
        soldiers.Clear();
        gaps = 0;
        Companions.RemoveAll();
        hero?.Release();
        hero = null;
    }

    /// <summary>Takes a unit from the pool, and makes it appear at its place at once.</summary>
    internal Boid? Draw(PoolType kind, Vector3 slot)
    {
        var unit = BoidPool.Instance?.GetPooledObject(kind);
        unit?.Join(this, slot);
        return unit;
    }

    /// <summary>
    /// Removes surplus soldiers, newest first, because they may still be on their way. Adds missing ones only if
    /// <paramref name="addsMissing"/> is true.
    /// </summary>
    public void Fit(bool addsMissing)
    {
        if (!IsSeen || swarm.IsGoldenGoat)
            return;
        var wanted = TroopSize.Of(swarm.ExpectedBoidCount);
        for (; soldiers.Count > wanted; soldiers.RemoveAt(soldiers.Count - 1))
            soldiers[^1].Release();
        while (addsMissing && soldiers.Count < wanted && Draw(PoolType.Soldier1, ground.FindPlaceAmong(soldiers)) is { } soldier)
            soldiers.Add(soldier);
    }

    /// <summary>Moves the soldiers farther apart or closer together, so that they fill the circle for the swarm's strength.</summary>
    public void Spread()
    {
        var (old, radius) = (ground.Radius, TroopGround.RadiusOf(swarm.GetSwarmStrength()));
        for (var i = 0; i < soldiers.Count && radius != old; i++)
            soldiers[i].WalkTo(this, soldiers[i].CurrentLocalPosition * (radius / old));
        ground.Radius = radius;
        Companions.Spread();
    }

    /// <summary>Makes free soldiers join, one from each of these places.</summary>
    /// <param name="newCount">The swarm's number of soldiers after they have joined.</param>
    public void Collect(ReadOnlySpan<Vector3> places, int newCount)
    {
        for (var i = 0; i < places.Length && HasGap(newCount); i++)
            Collect(places[i], ground.FindPlaceAmong(soldiers), isFromAfar: false);
    }

    /// <summary>Makes the soldiers of a camp join. At the camp they are already arranged as they will be in the swarm.</summary>
    public void CollectFromCamp(int newcomers, Vector3 camp, int newCount)
    {
        for (; newcomers > 0 && HasGap(newCount); newcomers--)
        {
            var slot = ground.FindPlaceAmong(soldiers);
            Collect(camp + slot, slot, isFromAfar: true);
        }
    }

    /// <summary>Makes free soldiers join from all sides.</summary>
    /// <param name="distance">How far away they start.</param>
    public void Attract(int newcomers, Between distance, int newCount)
    {
        for (; newcomers > 0 && HasGap(newCount); newcomers--)
            Collect(
                swarm.GetSwarmPosition() + Helpers.PolarToCartVec3(Dice.Effects.Float(0, 360), distance.Draw()), ground.FindPlaceAmong(soldiers),
                isFromAfar: true);
    }

    /// <summary>Whether fewer soldiers are drawn than a swarm of this size should show.</summary>
    bool HasGap(int count) => IsSeen && !swarm.IsGoldenGoat && soldiers.Count < TroopSize.Of(count);

    void Collect(Vector3 origin, Vector3 slot, bool isFromAfar)
    {
        if (BoidPool.Instance?.GetPooledObject(PoolType.Soldier1) is not { } soldier)
            return;
        soldier.Collect(this, slot, origin, isFromAfar);
        soldiers.Add(soldier);
    }

    /// <summary>Makes soldiers of another swarm of the army walk over and join.</summary>
    public void TakeOver(Troop friends, int count)
    {
        for (; count > 0 && friends.soldiers.Count > 0; count--)
            TakeOver(friends.TakeFirst());
    }

    /// <summary>
    /// Makes soldiers of a beaten swarm change sides until this swarm shows as many as it should. The beaten swarm keeps the minimum for its strength.
    /// </summary>
    public void WinOver(Troop losers)
    {
        var missing = TroopSize.Of(swarm.BoidCount) - soldiers.Count;
        var deserters = Math.Min(missing, losers.soldiers.Count - TroopSize.LeastOf(losers.swarm.GetSwarmStrength()));
        for (var i = 0; i < deserters; i++)
            TakeOver(losers.TakeFirst(), StruckAfter(i, deserters));
        losers.LeaveGap(deserters);
    }

    /// <param name="struckAfter">Seconds for which an enemy soldier fights on before he is hit; null for a soldier of the same army.</param>
    void TakeOver(Boid soldier, float? struckAfter = null)
    {
        if (!IsSeen)
        {
            soldier.Release();
            return;
        }
        if (struckAfter is { } delay)
            soldier.ChangeSides(this, ground.FindPlaceAmong(soldiers), delay);
        else
            soldier.WalkTo(this, ground.FindPlaceAmong(soldiers));
        soldiers.Add(soldier);
    }

    /// <summary>After a split, moves half of the old swarm's visible soldiers to this new swarm.</summary>
    internal void StepOutOf(Troop parent)
    {
        for (var left = (parent.soldiers.Count + 1) / 2; left > 0; left--)
        {
            var soldier = parent.TakeFirst();
            soldier.WalkTo(this, soldier.CurrentLocalPosition * (Radius / parent.Radius));
            soldiers.Add(soldier);
        }
        Companions.Show();
    }

    Boid TakeFirst()
    {
        var first = soldiers[0];
        soldiers.RemoveAt(0);
        return first;
    }

    public void SetAnimation(SwarmAnimation animation, Vector3 direction)
    {
        for (var i = 0; i < soldiers.Count; i++)
            soldiers[i].SetAnimation(animation, direction);
        Companions.SetAnimation(animation, direction);
        hero?.SetAnimation(animation, direction);
    }

    /// <summary>Makes the front rows of both swarms rush at each other. The loser's soldiers nearest to the winner will die first.</summary>
    public static void Clash(Troop winner, Troop loser)
    {
        winner.fightsUntil = loser.fightsUntil = Time.Now + LastBlow;
        winner.Meet(loser.swarm);
        loser.Meet(winner.swarm);
        loser.soldiers.Sort(static (one, other) => one.EnemyDistance.CompareTo(other.EnemyDistance));
    }

    void Meet(IDrawnSwarm enemy)
    {
        for (var i = 0; i < soldiers.Count; i++)
            soldiers[i].Meet(enemy.GetSwarmPosition(), enemy.GetRadius());
        hero?.Meet(enemy.GetSwarmPosition(), enemy.GetRadius());
    }

    /// <summary>Between two fights, makes a random soldier strike if he is near enough to the enemy.</summary>
    public void Skirmish(Troop enemy)
    {
        if (TimeToVictory == 0 && soldiers.Count > 0)
            soldiers[Dice.Effects.Int(0, soldiers.Count)].Meet(enemy.swarm.GetSwarmPosition(), enemy.swarm.GetRadius());
    }

    /// <summary>Seconds from the start of the fight until the soldier with this index, out of this many, is hit.</summary>
    static float StruckAfter(int index, int count) => Boid.ImpactTime + FallingTime * index / count;

    /// <summary>Makes visible soldiers die when the swarm is about to lose this many. Enough remain to represent the rest.</summary>
    public void Lose(int losses)
    {
        var fallen = soldiers.Count - TroopSize.Of(swarm.ExpectedBoidCount - losses);
        var secondsToLie = swarm.CurrentSwarmState == SwarmState.Split ? 0 : Balancing.Instance.DeathAnimationTimeToWait;
        for (var i = 0; i < fallen; i++)
            TakeFirst().Kill(secondsToLie, StruckAfter(i, fallen));
        LeaveGap(fallen);
    }

    /// <summary>Estimates how many soldiers must move to fill the gap that the lost ones have left, assuming that those stood side by side.</summary>
    void LeaveGap(int lost)
    {
        if (lost > 0)
            gaps = Math.Min(soldiers.Count, gaps + lost * soldiers.Count / (lost + soldiers.Count));
    }

    /// <summary>Makes all remaining units die.</summary>
    /// <param name="isLast">Whether this is the army's last swarm. If so, the hero dies, too.</param>
    public void Fall(bool isLast)
    {
        if (isLast && hero != null)
            soldiers.Add(hero);
        for (; soldiers.Count > 0; soldiers.RemoveAt(soldiers.Count - 1))
            soldiers[^1].Kill(Balancing.Instance.DeathAnimationTimeToWait, LastBlow, isArmysLast: isLast && soldiers.Count == 1);
        Companions.Fall(LastBlow);
        if (isLast)
            hero = null;
    }

    /// <summary>Makes the soldiers leap in a wave, from the centre outwards.</summary>
    public void Swell()
    {
        for (var i = 0; i < soldiers.Count; i++)
            soldiers[i].Swell();
        hero?.Swell();
    }

    /// <summary>Makes everybody leap for joy.</summary>
    public void Cheer()
    {
        for (var i = 0; i < soldiers.Count; i++)
            soldiers[i].Cheer();
        hero?.Cheer();
    }
}
