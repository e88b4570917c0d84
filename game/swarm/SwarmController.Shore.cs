namespace Skirmora.SwarmLogic;

// At the coast the soldiers stand closer together, so that nobody walks on the water.
public sealed partial class SwarmController
{
    /// <summary>The way out to the sea.</summary>
    Vector3 seaward;

    /// <summary>The share of the soldiers' circle that lies beyond the coast, measured across it.</summary>
    float shareAtSea;

    void LookForShore()
    {
        if (!IsVisible || EnvironmentController.Instance?.Coast is not { } coast)
            return;
        var (direction, distance) = coast.LineNear(Helpers.Vector3ToVector2(currentPosition));
        seaward = Helpers.Vector2ToVector3(direction);
        shareAtSea = Math.Clamp((room - distance) / (2 * room), 0, 1);
    }

    /// <summary>Where a unit stands that has this place in the circle.</summary>
    internal Vector3 OnLand(Vector3 place) =>
        shareAtSea == 0 ? place : place - seaward * (shareAtSea * (Vector3.Dot(place, seaward) + room));
}
