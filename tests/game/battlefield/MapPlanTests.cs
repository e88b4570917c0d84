namespace Skirmora.Tests;

/// <summary>The rules for every map. Each test lists everything that is wrong with a map.</summary>
public class MapPlanTests : GameTest
{
    public static TheoryData<string> Maps => [.. MapPlan.Names];

    [Theory]
    [MemberData(nameof(Maps))]
    public void ArmiesComeInOpenCountryAllAroundTheField(string name)
    {
        const float room = 14;
        var map = MapPlan.Read(name);
        var points = map.SpawnPoints;

        Assert.Equal(16, points.Count);
        Assert.Empty(
            from point in points
            let near = CrowdedBy(map, point, room, 9).ToArray()
            where near.Length > 0 || !IsInside(map, point, 10) || points.Count(other => Distance(other, point) < 2 * room) > 1
            select $"{point}: {string.Join(", ", near)}");
        // The points must be listed clockwise, so that neighbours in the list are neighbours on the field.
        Assert.DoesNotContain(points.Zip([.. points.Skip(1), points[0]]), pair => Vector3.Cross(pair.First, pair.Second).Y <= 0);
    }

    [Theory]
    [MemberData(nameof(Maps))]
    public void PlacesAreFreeAndApart(string name)
    {
        var map = MapPlan.Read(name);
        var places = map.Places;

        Assert.Empty(
            from spot in places
            let near = CrowdedBy(map, spot.Place, 7, 4).Concat(places.Where(other => Distance(other.Place, spot.Place) < 20)).ToArray()
            where near.Length > 1 || !IsInside(map, spot.Place, 8) || map.SpawnPoints.Any(point => Distance(point, spot.Place) < 10)
            select $"{spot.Kind} {spot.Place}: {string.Join(", ", near)}");
    }

    /// <summary>
    /// From each starting place, the nearest prize of each kind is neither too near nor too far. Treasures lie farther away, where armies meet.
    /// </summary>
    [Fact]
    public void PlacesAreFairForAllWhoCome() => Assert.Empty(
        from kind in Conquest.All
        where kind.Place != "card-treasure" // It moves around.
        let reach = kind.Place switch
        {
            "camp" or "shrine" => (Least: 15, Most: 56),
            "treasure" => (Least: 35, Most: 85),
            _ => (Least: 20, Most: 85),
        }
        from map in MapPlan.Names.Where(name => name.StartsWith("Level")).Select(MapPlan.Read)
        from point in map.SpawnPoints
        let way = map.Places.Where(spot => spot.Kind == kind.Place).Min(spot => Distance(spot.Place, point))
        where way < reach.Least || way > reach.Most
        select $"{map.Ground}: {way:0} from {point} to the next {kind.Place}");

    [Theory]
    [MemberData(nameof(Maps))]
    public void WhereArmiesCanWalkIsLand(string name)
    {
        var map = MapPlan.Read(name);
        var coast = Coast.Read(map.Ground);
        var field =
            from x in Enumerable.Range(-25, 51)
            from z in Enumerable.Range(-19, 39)
            select new Vector3(x / 50f * map.Field.X, 0, z / 38f * map.Field.Y);

        Assert.DoesNotContain(field, point => !coast.Surrounds(new(point.X, point.Z)) && !CrowdedBy(map, point, 0, -100).Any());
    }

    /// <summary>Scenery such as shells and flags must be on the beach; everything else must be out in the water.</summary>
    [Theory]
    [MemberData(nameof(Maps))]
    public void TheSeaHoldsWhatBelongsThere(string name)
    {
        string[] ashore = ["shell", "starfish", "driftwood", "rack", "boat/ashore", "jetty", "dummy", "weapon-rack", "flag"];
        var map = MapPlan.Read(name);
        var coast = Coast.Read(map.Ground);

        Assert.DoesNotContain(map.Scenery, spot => ashore.Contains(spot.Kind)
            ? !coast.Surrounds(new(spot.Place.X, spot.Place.Z))
            : !coast.IsWater(new(spot.Place.X, spot.Place.Z), 2));
    }

    /// <summary>A swarm of any size must reach its goal if it walks straight towards it, and around the obstacles in its way.</summary>
    [Theory]
    [MemberData(nameof(Maps))]
    public void NobodyGetsStuck(string name)
    {
        var map = MapPlan.Read(name);
        var obstacles = map.Obstacles;
        var goals = map.Places.Select(spot => spot.Place).Concat(map.SpawnPoints).ToArray();

        Assert.Empty(
            from radius in (float[])[3.5f, 11, 20, 30]
            from start in map.SpawnPoints
            from goal in goals
            where !Arrives(map, obstacles, start, goal, radius)
            select $"radius {radius} from {start} to {goal}");
    }

    [Theory]
    [MemberData(nameof(Maps))]
    public void EveryPictureExists(string name)
    {
        var map = MapPlan.Read(name);
        string[] sky = map.Weather == "" ? [] : ["weather/" + map.Weather];
        string[] kinds =
        [
            "ground/" + map.Ground,
            .. sky,
            .. map.Obstacles.Concat(map.Woods).Concat(map.Scenery).Select(spot => spot.Kind),
            .. map.Strewn.Select(entry => entry.Kind),
        ];

        Assert.DoesNotContain(kinds, kind => kind != "sea" && Pictures.Frames(kind)[0] == Pictures.Missing);
    }

    [Theory]
    [MemberData(nameof(Maps))]
    public void TheSceneHoldsWhatThePlanSays(string name)
    {
        var map = MapPlan.Read(name);
        Add(new Multiplayer("id of Anna"));
        foreach (var thing in NetworkView.Number([BattleMap.Build(name)]))
            Scenes.Current.Add(thing);
        Pass(0.1);

        var spawnPoints = SceneObject.AllWithTag(SwarmSpawnPoint.Tag).OrderBy(point => point.Name, StringComparer.Ordinal);
        Assert.Equal(map.SpawnPoints, spawnPoints.Select(point => point.Position));
        Assert.Equal(
            map.Obstacles.Select(spot => (spot.Place, spot.Radius)),
            EnvironmentController.Instance!.Obstacles.Select(obstacle => (obstacle.GetPosition(), obstacle.GetRadius())));
        Assert.All(map.Places.GroupBy(spot => spot.Kind), kind =>
            Assert.Equal(kind.Last().Place, SceneObject.Find($"{kind.Key} {kind.Count()}")?.Position));
    }

    static float Distance(Vector3 one, Vector3 other) => Vector3.Distance(one, other);

    static bool IsInside(MapPlan map, Vector3 point, float margin) =>
        Math.Abs(point.X) <= map.Field.X / 2 - margin && Math.Abs(point.Z) <= map.Field.Y / 2 - margin;

    /// <summary>The obstacles and woods whose edges are closer to the point than the given distances.</summary>
    static IEnumerable<MapSpot> CrowdedBy(MapPlan map, Vector3 point, float toObstacles, float toWoods) =>
        map.Obstacles.Where(spot => Distance(spot.Place, point) < spot.Radius + toObstacles)
            .Concat(map.Woods.Where(spot => Distance(spot.Place, point) < spot.Radius + toWoods));

    static bool Arrives(MapPlan map, IReadOnlyList<MapSpot> obstacles, Vector3 at, Vector3 goal, float radius)
    {
        const float overlap = 1;
        var half = new Vector3(map.Field.X, 0, map.Field.Y) / 2;
        for (var step = 0; step < 1000; step++)
        {
            if (Distance(at, goal) < radius)
                return true;
            at = Vector3.Clamp(at + Vector3.Normalize(goal - at), -half, half);
            foreach (var spot in obstacles)
                if (spot.Radius + radius - overlap - Distance(at, spot.Place) is > 0 and var tooNear)
                    at += Vector3.Normalize(at - spot.Place) * tooNear;
        }
        return false;
    }
}
