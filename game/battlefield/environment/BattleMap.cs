namespace Skirmora.Environments;

/// <summary>Builds an island from its plan.</summary>
public sealed class BattleMap
{
    /// <summary>The kind of obstacle that keeps armies out of bays. It has no picture, because the ground's picture already shows the water.</summary>
    const string Bay = "sea";

    /// <summary>The name under which maps list gold mines. Players don't compete for a mine's gold, so it isn't a <see cref="Conquest"/>.</summary>
    public const string Mine = "gold-mine";

    /// <summary>The distance between the trees of a wood.</summary>
    const float TreeSpacing = 4.2f;

    /// <summary>The radius of a patch of colour on the ground.</summary>
    const float PatchRadius = 6.5f;

    /// <summary>The width of the strip along the coast where nothing grows.</summary>
    const float BeachWidth = 13;

    readonly MapPlan plan;
    readonly Coast coast;
    readonly SceneObject map;
    readonly List<Vector3> trees = [];

    /// <summary>The seed is fixed, so that everybody sees the same island.</summary>
    readonly Dice dice = new(1);

    BattleMap(string name)
    {
        plan = MapPlan.Read(name);
        coast = Coast.Read(plan.Ground);
        map = new(name)
        {
            Components = { new EnvironmentController(plan.Field - new Vector2(2 * plan.Margin)) { Coast = coast } },
        };
    }

    /// <summary>Builds the map of this name with everything on it.</summary>
    public static SceneObject Build(string name)
    {
        var island = new BattleMap(name);
        island.AddGround();
        island.AddSpawnPoints();
        island.AddPlaces();
        foreach (var spot in island.plan.Obstacles)
            island.AddObstacle(spot);
        foreach (var wood in island.plan.Woods)
            island.AddWood(wood);
        foreach (var spot in island.plan.Scenery)
            island.Add(Scenery.Build(spot.Kind, island.dice), spot.Place);
        foreach (var (kind, count) in island.plan.Strewn)
            island.Strew(kind, count);
        return island.map;
    }

    void AddGround()
    {
        var picture = "ground/" + plan.Ground;
        map.Children.Add(new("ground") { Components = { new Sprite(picture) { Lies = true, Order = -10 } } });
        map.Children.Add(new("sea") { Components = { new Sea(picture, coast, plan.Sea) } });
        map.Children.Add(new("gulls") { Components = { new Gulls(plan.Field * 0.54f) } });
        map.Children.Add(new("clouds") { Components = { new Clouds(plan.Field) } });
        if (plan.Weather != "")
            map.Children.Add(new("weather") { Components = { new Weather(plan.Weather) } });
    }

    void AddSpawnPoints()
    {
        for (var i = 0; i < plan.SpawnPoints.Count; i++)
            Add(new($"spawn point {i + 1:00}") { Components = { new SwarmSpawnPoint() } }, plan.SpawnPoints[i]);
    }

    /// <summary>Adds the prizes, and a clearing at each of their places. The clearings are named "camp 1", "camp 2" and so on.</summary>
    void AddPlaces()
    {
        var places = plan.Places.ToLookup(spot => spot.Kind, spot => spot.Place);
        foreach (var kind in places)
        {
            var build = kind.Key == Mine ? ConquerTemplates.BuildMine : Array.Find(Conquest.All, prize => prize.Place == kind.Key)?.ForEachPlace;
            foreach (var (i, place) in kind.Index())
            {
                var clearing = AddPatch($"{kind.Key} {i + 1}", "ground/clearing", place, PatchRadius);
                if (build != null)
                    clearing.Children.Add(build());
            }
        }
        foreach (var prize in Conquest.All)
            if (prize.ForAllPlaces != null && places.Contains(prize.Place))
                map.Children.Add(prize.ForAllPlaces([.. places[prize.Place]]));
    }

    void AddObstacle(MapSpot spot)
    {
        var thing = spot.Kind == Bay ? new SceneObject(Bay) : Scenery.Build(spot.Kind, dice);
        Add(MapThings.MakeObstacle(thing, spot.Radius), spot.Place);
        if (spot.Kind != Bay)
            AddPatch("shade", "ground/shade", spot.Place, spot.Radius * 1.35f);
    }

    void AddWood(MapSpot wood)
    {
        AddPatch("shade", "ground/shade", wood.Place, wood.Radius * 1.2f);
        foreach (var place in wood.Fill(dice, TreeSpacing, tries: 40, trees))
            Add(MapThings.MakeHidingPlace(Scenery.Build(wood.Kind, dice)), place);
    }

    void Strew(string kind, int count)
    {
        for (; count > 0; count--)
        {
            var place = Helpers.Vector2ToVector3(new Vector2(dice.Float(-0.5f, 0.5f), dice.Float(-0.5f, 0.5f)) * plan.Field);
            if (IsMeadow(place))
                Add(Scenery.Build(kind, dice), place);
        }
    }

    bool IsMeadow(Vector3 place)
    {
        var point = Helpers.Vector3ToVector2(place);
        return Vector2.Distance(coast.NearestTo(point), point) > BeachWidth
            && plan.Obstacles.All(spot => Vector3.Distance(spot.Place, place) > spot.Radius + 2);
    }

    SceneObject AddPatch(string name, string picture, Vector3 place, float radius)
    {
        var patch = new SceneObject(name)
        {
            LocalScale = new(radius / PatchRadius),
            Components = { new Sprite { Picture = dice.Pick(Pictures.Frames(picture)), Lies = true, Order = -8 } },
        };
        Add(patch, place);
        return patch;
    }

    void Add(SceneObject thing, Vector3 place)
    {
        thing.LocalPosition = place;
        map.Children.Add(thing);
    }
}
