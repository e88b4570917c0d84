namespace Skirmora.SwarmLogic;

/// <summary>The circle in which a swarm's soldiers stand. At the coast they stand closer together, so that nobody walks on water.</summary>
sealed class TroopGround
{
    /// <summary>How much room the soldiers of the smallest swarms need around the middle.</summary>
    const float LeastRadius = 4;

    /// <summary>How many places are tried for a soldier before the freest is taken.</summary>
    const int Tries = 8;

    /// <summary>The distance at which soldiers nearly touch, in units. If they stand farther apart, they are drawn larger.</summary>
    const float CrowdSpacing = 2.1f;

    /// <summary>The direction of the sea.</summary>
    Vector3 seaward;

    /// <summary>The share of the circle's width that is beyond the coast.</summary>
    float shareAtSea;

    public float Radius { get; set; } = LeastRadius;

    /// <summary>The radius for a swarm of this strength.</summary>
    public static float RadiusOf(int level) => Math.Max(LeastRadius, Balancing.Instance.SwarmRadius[level]);

    /// <summary>
    /// How large each of this many soldiers is drawn. The larger the army, the more they may grow: nobody should shrink when others join.
    /// </summary>
    public float SizeOfEach(int soldiers) => Math.Clamp(Radius * MathF.Sqrt(MathF.PI / soldiers) / CrowdSpacing, 1, 1 + Radius / 60);

    /// <summary>A place for one more soldier: the freest of a few random ones.</summary>
    public Vector3 FindPlaceAmong(List<Boid> soldiers)
    {
        var (freest, most) = (Vector3.Zero, -1f);
        for (var i = 0; i < Tries; i++)
        {
            var place = Helpers.Vector2ToVector3(Dice.Effects.InCircle(Radius));
            var free = float.MaxValue;
            for (var j = 0; j < soldiers.Count; j++)
                free = Math.Min(free, Vector3.DistanceSquared(soldiers[j].CurrentLocalPosition, place));
            if (free > most)
                (freest, most) = (place, free);
        }
        return freest;
    }

    public void LookForShore(Vector3 middle)
    {
        if (EnvironmentController.Instance?.Coast is not { } coast)
            return;
        var (direction, distance) = coast.LineNear(Helpers.Vector3ToVector2(middle));
        seaward = Helpers.Vector2ToVector3(direction);
        shareAtSea = Math.Clamp((Radius - distance) / (2 * Radius), 0, 1);
    }

    /// <summary>Where the unit with this place in the circle really stands.</summary>
    public Vector3 OnLand(Vector3 place) =>
        shareAtSea == 0 ? place : place - seaward * (shareAtSea * (Vector3.Dot(place, seaward) + Radius));
}
