namespace Skirmora.SwarmLogic;

// The drawn soldiers. There are fewer than the swarm counts, and none while nobody sees it.
public sealed partial class SwarmController
{
    /// <summary>Soldiers of the smallest swarms need so much room around the middle.</summary>
    const float LeastRoom = 4;

    /// <summary>The label hangs above the hero, who may walk at the far edge.</summary>
    const float HeroHeight = 5.5f;

    /// <summary>Places that are tried for a soldier before the freest is taken.</summary>
    const int Tries = 8;

    /// <summary>So many units apart, soldiers nearly touch. Where they stand farther apart they are drawn larger.</summary>
    const float CrowdSpacing = 2.1f;

    readonly List<Boid> boids = [];
    readonly List<Boid> specialBoids = [];
    Boid? hero;

    /// <summary>The radius of the circle in which the soldiers stand.</summary>
    float room = LeastRoom;

    /// <summary>How large soldiers and hero are drawn.</summary>
    internal float SoldierSize { get; private set; } = 1;

    /// <summary>Below it the drawn units keep their places.</summary>
    internal SceneObject BoidParent => body.Soldiers;

    /// <summary>The hero's place, as seen from the middle: ahead of all, and before the first order where nobody hides him from the player.</summary>
    internal Vector3 FrontEdge => (SwarmDirection == default ? -Vector3.UnitZ : SwarmDirection) * GetRadius();

    /// <summary>The facing of the drawn units as they walk.</summary>
    internal int Facing => Figure.FacingOf(SwarmDirection);

    /// <summary>How many soldiers are drawn for so many that the swarm counts.</summary>
    public static int GetVisibleBoidCountOfGivenBoidCount(int currentBoidCount)
    {
        var tuning = Balancing.Instance;
        var level = GetSwarmStrength(currentBoidCount);
        var share = level == 0 ? 1 : OptionController.DrawnShare;
        var atFirst = share * tuning.VisibleStartBoids[level];
        if (level > 0 && OptionController.Instance is { CurrentQuality: Enums.Quality.Low })
            atFirst = Math.Max(atFirst, tuning.MaxAdditionalVisibleBoids[0]);
        var atLast = atFirst + share * tuning.MaxAdditionalVisibleBoids[level];
        float first = level == 0 ? 0 : tuning.MaxCollectableBoids[level - 1];
        var drawn = Helpers.FXLinear(currentBoidCount, first, tuning.MaxCollectableBoids[level], atFirst, atLast, false);
        return (int)Math.Clamp(drawn, 0, atLast);
    }

    /// <summary>
    /// The same, but never more than there are and find room, and never fewer than on a lower level: on lower qualities half of the soldiers
    /// would vanish when a small swarm grows.
    /// </summary>
    static int SoldiersToDraw(int currentBoidCount)
    {
        var level = GetSwarmStrength(currentBoidCount);
        var most = Math.Min(currentBoidCount, PlacesIn(RoomOf(level)));
        return Math.Max(LeastToDraw(level), Math.Min(most, GetVisibleBoidCountOfGivenBoidCount(currentBoidCount)));
    }

    /// <summary>How many soldiers are drawn at least for a swarm of that strength.</summary>
    static int LeastToDraw(int level) => level == 0 ? 1 : SoldiersToDraw(Balancing.Instance.MaxCollectableBoids[level - 1]);

    /// <summary>How many soldiers can be told apart in a circle. A large one is seen from farther away, so they need more room there.</summary>
    static int PlacesIn(float radius)
    {
        var spacing = 2 + radius / 48;
        return (int)(MathF.PI * radius * radius / (spacing * spacing));
    }

    /// <summary>The radius of the circle in which the soldiers of a swarm of that strength stand.</summary>
    static float RoomOf(int level) => Math.Max(LeastRoom, Balancing.Instance.SwarmRadius[level]);

    /// <summary>A place for one more soldier, as free as chance finds one.</summary>
    Vector3 GetRandomBoidLocalPosition()
    {
        var (freest, most) = (Vector3.Zero, -1f);
        for (var i = 0; i < Tries; i++)
        {
            var place = Helpers.Vector2ToVector3(Dice.Effects.InCircle(room));
            var free = float.MaxValue;
            for (var j = 0; j < boids.Count; j++)
                free = Math.Min(free, Vector3.DistanceSquared(boids[j].CurrentLocalPosition, place));
            if (free > most)
                (freest, most) = (place, free);
        }
        return freest;
    }

    /// <summary>The larger the army, the more its soldiers may grow: nobody should shrink when others join.</summary>
    void MeasureSoldiers()
    {
        if (boids.Count > 0)
            SoldierSize = Math.Clamp(room * MathF.Sqrt(MathF.PI / boids.Count) / CrowdSpacing, 1, 1 + room / 60);
    }

    /// <summary>Draws all that belongs to the swarm.</summary>
    void ShowBoids()
    {
        ShowHero();
        CheckVisibleBoidCount(true);
        CheckSpecialBoids();
    }

    void ShowHero()
    {
        if (hero != null || !IsVisible || !HasHero || IsGoldenGoat || ParentGroup?.HeroKind is not { } kind)
            return;
        hero = Draw(kind, FrontEdge);
    }

    /// <summary>Gives all drawn units back to the pool.</summary>
    void ReleaseBoids()
    {
        for (var i = 0; i < boids.Count; i++)
            boids[i].Release();
        boids.Clear();
        RemoveSpecialBoids();
        hero?.Release();
        hero = null;
    }

    /// <summary>
    /// Removes soldiers whom the count doesn't ask for any more, first those who came last and may still be on their way; adds those who are
    /// missing only if told to.
    /// </summary>
    void CheckVisibleBoidCount(bool addBoids)
    {
        if (!IsVisible || IsGoldenGoat)
            return;
        var wanted = SoldiersToDraw(ExpectedBoidCount);
        for (; boids.Count > wanted; boids.RemoveAt(boids.Count - 1))
            boids[^1].Release();
        while (addBoids && boids.Count < wanted && Draw(BoidPool.PoolType.Soldier1, GetRandomBoidLocalPosition()) is { } soldier)
            boids.Add(soldier);
    }

    static Boid TakeFirst(List<Boid> from)
    {
        var first = from[0];
        from.RemoveAt(0);
        return first;
    }

    /// <summary>Puts a unit of the pool into its place at once.</summary>
    Boid? Draw(BoidPool.PoolType kind, Vector3 slot)
    {
        var boid = BoidPool.Instance?.GetPooledObject(kind);
        boid?.Join(this, slot);
        return boid;
    }

    /// <summary>Takes over a soldier of another swarm, who walks over from where he is.</summary>
    /// <param name="struckAfter">Seconds for which he still fights for the others; none when he comes as a friend.</param>
    void TakeOver(List<Boid> from, float? struckAfter = null)
    {
        var soldier = TakeFirst(from);
        if (!IsVisible)
        {
            soldier.Release();
            return;
        }
        if (struckAfter is { } delay)
            soldier.ChangeSides(this, GetRandomBoidLocalPosition(), delay);
        else
            soldier.WalkTo(this, GetRandomBoidLocalPosition());
        boids.Add(soldier);
    }

    /// <summary>Takes half of the drawn soldiers of the swarm from which this one splits.</summary>
    void StepOutOf(SwarmController parent)
    {
        mournsUntil = parent.mournsUntil;
        if (!parent.IsVisible)
            return;
        IsVisible = true;
        ShowDisplay();
        for (var left = parent.boids.Count / 2; left > 0; left--)
        {
            var soldier = TakeFirst(parent.boids);
            soldier.WalkTo(this, soldier.CurrentLocalPosition * (room / parent.room));
            boids.Add(soldier);
        }
    }

    /// <summary>Lets free soldiers join who stand in the world or come from afar.</summary>
    void ShowNewcomers(int count, int newCount, ReadOnlySpan<Vector3> origins, bool fromCamp, bool magnet)
    {
        if (!IsVisible || IsGoldenGoat)
            return;
        count = Math.Min(count, SoldiersToDraw(newCount) - boids.Count);
        for (var i = 0; i < count; i++)
        {
            if (BoidPool.Instance?.GetPooledObject(BoidPool.PoolType.Soldier1) is not { } soldier)
                return;
            var slot = GetRandomBoidLocalPosition();
            soldier.Collect(this, slot, fromCamp ? origins[0] + slot : magnet ? currentPosition + PointOfSight() : origins[i]);
            boids.Add(soldier);
        }
    }

    /// <summary>A point that the army can just see.</summary>
    Vector3 PointOfSight()
    {
        var sight = ParentGroup?.AiVision;
        var (near, far) = (sight?.GetAlertDistance() ?? 15, sight?.GetVisibilityRange() ?? 30);
        return Helpers.Vector2ToVector3(Helpers.GetRandomPointInAnnulus(far, near) * far);
    }

    /// <summary>Lets soldiers die where they stand when the swarm is about to lose so many. It keeps those who are drawn for the others.</summary>
    void KillBoids(int losses)
    {
        var fallen = boids.Count - SoldiersToDraw(ExpectedBoidCount - losses);
        for (var i = 0; i < fallen; i++)
            TakeFirst(boids).Kill(CurrentSwarmState == SwarmState.Split ? 0 : Balancing.Instance.DeathAnimationTimeToWait, StruckAfter(i, fallen));
    }

    /// <summary>Fits the volumes, the ground marker and the soldiers' places to the swarm's strength.</summary>
    void MoveBoidsIntoFormation()
    {
        var radius = GetRadius();
        body.Center.UpdateColliderSize(radius);
        body.Center.TurnTo(SwarmDirection, boidCount);
        if (IsVisible)
            body.Bottom.SetSwarmBottomSprite(radius, isSplitting: CurrentSwarmState == SwarmState.Split);
        SpreadSoldiers(RoomOf(strength));
        UpdateSpecialBoidPosition();
    }

    /// <summary>Lets the soldiers stand farther apart or closer together, so that they fill a circle of that radius.</summary>
    void SpreadSoldiers(float newRoom)
    {
        body.Overhead.LocalPosition = new(0, HeroHeight, newRoom);
        for (var i = 0; i < boids.Count && newRoom != room; i++)
            boids[i].WalkTo(this, boids[i].CurrentLocalPosition * (newRoom / room));
        room = newRoom;
    }

    public void SetAnimationToBoids(SwarmAnimation swarmAnimation, Vector3 swarmDirection)
    {
        for (var i = 0; i < boids.Count; i++)
            boids[i].SetAnimation(swarmAnimation, swarmDirection);
        for (var i = 0; i < specialBoids.Count; i++)
            specialBoids[i].SetAnimation(swarmAnimation, swarmDirection);
        hero?.SetAnimation(swarmAnimation, swarmDirection);
    }
}
