namespace Skirmora;

// Where armies appear on the battlefield: far from all others, if there is room.
public sealed partial class UnitCreator
{
    const float DistanceStep = 10;

    /// <summary>Bots start their search on the opposite side of the ring of spawn points.</summary>
    const int BotOffset = 8;

    /// <summary>The spawn points, sorted by name. Reused for each new army.</summary>
    readonly List<SceneObject> sorted = [];

    /// <summary>How far a spawn point should be from any army, in units.</summary>
    public float MinDistanceToSpawn { get; init; } = 100;

    /// <summary>The spawn point that is closest to this place; the place itself if there are no spawn points.</summary>
    public static Vector2 FindSpawnPoint(Vector2 place)
    {
        var points = SceneObject.AllWithTag(SwarmSpawnPoint.Tag);
        return points.Count == 0 ? place : points.Select(point => Helpers.Vector3ToVector2(point.Position)).MinBy(point => Vector2.Distance(point, place));
    }

    /// <param name="slot">The seat of the player or bot.</param>
    public Vector3 EvaluateSpawnPosition(int slot, bool isBot)
    {
        var points = SceneObject.AllWithTag(SwarmSpawnPoint.Tag);
        if (points.Count < 3)
            return points.Count == 0 ? Vector3.Zero : points[isBot ? 0 : ^1].Position;
        Log.Debug($"EvaluateSpawnPosition, Used Slot: {slot} isBot: {isBot}");
        var armies = SwarmsController.Instance?.GetAllSwarmGroups() ?? [];
        if (armies.Count == 0)
            return Dice.Rules.Pick(points).Position;

        sorted.Clear();
        sorted.AddRange(points);
        sorted.Sort(static (one, other) => string.CompareOrdinal(one.Name, other.Name));
        var first = slot + (isBot ? BotOffset : 1);
        for (var distance = MinDistanceToSpawn; distance > 0; distance -= DistanceStep)
            for (var number = 0; number < (sorted.Count + (isBot ? 1 : 0)) / 2; number++)
                if (Candidate(number) is var place && IsFarFromAll(armies, place, distance))
                    return place;
        return Candidate(0);

        Vector3 Candidate(int number) => sorted[(first + 2 * number) % sorted.Count].Position;
    }

    static bool IsFarFromAll(List<SwarmGroupController> armies, Vector3 place, float distance)
    {
        foreach (var army in armies)
            if (Vector3.Distance(place, army.GetLastKnownPlace()) < distance)
                return false;
        return true;
    }
}
