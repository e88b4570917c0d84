namespace Skirmora.SwarmLogic;

/// <summary>The circle in which the soldiers of a swarm stand. At the coast they stand closer together, so that nobody walks on the water.</summary>
sealed class TroopGround
{
    /// <summary>Soldiers of the smallest swarms need so much room around the middle.</summary>
    const float LeastRadius = 4;

    /// <summary>Places that are tried for a soldier before the freest is taken.</summary>
    const int Tries = 8;

    /// <summary>So many units apart, soldiers nearly touch. Where they stand farther apart they are drawn larger.</summary>
    const float CrowdSpacing = 2.1f;

    /// <summary>The way out to the sea.</summary>
    Vector3 seaward;

    /// <summary>The share of the circle that lies beyond the coast, measured across it.</summary>
    float shareAtSea;

    public float Radius { get; set; } = LeastRadius;

    /// <summary>The radius for a swarm of that strength.</summary>
    public static float RadiusOf(int level) => Math.Max(LeastRadius, Balancing.Instance.SwarmRadius[level]);

    /// <summary>How large so many soldiers are drawn. The larger the army, the more they may grow: nobody should shrink when others join.</summary>
    public float SizeOfEach(int soldiers) => Math.Clamp(Radius * MathF.Sqrt(MathF.PI / soldiers) / CrowdSpacing, 1, 1 + Radius / 60);

    /// <summary>A place for one more soldier, as free as chance finds one.</summary>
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

    /// <summary>Where a unit stands that has this place in the circle.</summary>
    public Vector3 OnLand(Vector3 place) =>
        shareAtSea == 0 ? place : place - seaward * (shareAtSea * (Vector3.Dot(place, seaward) + Radius));
}
