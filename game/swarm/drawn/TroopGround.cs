namespace Skirmora.SwarmLogic;

/// <summary>The circle in which a swarm's soldiers stand. At the coast they move closer together, so that nobody walks on water.</summary>
sealed class TroopGround
{
    /// <summary>The smallest radius of the circle.</summary>
    const float LeastRadius = 4;

    /// <summary>How many random places are compared to find the one with the most room.</summary>
    const int Tries = 8;

    /// <summary>The distance at which soldiers of normal size nearly touch, in units. If they are farther apart, they are drawn larger.</summary>
    const float CrowdSpacing = 2.1f;

    /// <summary>The direction towards the sea.</summary>
    Vector3 seaward;

    /// <summary>How much of the circle's width is beyond the coast, from 0 to 1.</summary>
    float shareAtSea;

    public float Radius { get; set; } = LeastRadius;

    /// <summary>The radius for a swarm of this strength.</summary>
    public static float RadiusOf(int level) => Math.Max(LeastRadius, Balancing.Instance.SwarmRadius[level]);

    /// <summary>
    /// The scale at which to draw this many soldiers. The upper limit grows with the circle, so that nobody shrinks when others join.
    /// </summary>
    public float SizeOfEach(int soldiers) => Math.Clamp(Radius * MathF.Sqrt(MathF.PI / soldiers) / CrowdSpacing, 1, 1 + Radius / 60);

    /// <summary>Finds a place for one more soldier: out of several random ones, the one with the most room.</summary>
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

    /// <summary>Moves a place in the circle away from the sea, if necessary.</summary>
    public Vector3 OnLand(Vector3 place) =>
        shareAtSea == 0 ? place : place - seaward * (shareAtSea * (Vector3.Dot(place, seaward) + Radius));
}
