namespace Skirmora.Environments;

/// <summary>Builds the island of a battle as its plan says.</summary>
public sealed class BattleMap
{
    /// <summary>Obstacles of this kind are the bays of the coast, which the picture of the ground shows.</summary>
    const string Water = "sea";

    /// <summary>The distance that trees of a wood keep from each other.</summary>
    const float TreeSpacing = 4.4f;

    /// <summary>The radius of a patch of colour on the ground.</summary>
    const float PatchRadius = 6.5f;

    readonly MapPlan plan;
    readonly SceneObject map;
    readonly List<Vector3> trees = [];

    /// <summary>Everybody sees the same island.</summary>
    readonly Dice dice = new(1);

    BattleMap(string name)
    {
        plan = MapPlan.Read(name);
        map = new(name);
    }

    /// <summary>Builds a map of the folder "maps" with all that stands on it.</summary>
    public static SceneObject Build(string name)
    {
        var island = new BattleMap(name);
        island.AddGround();
        foreach (var spot in island.plan.Obstacles)
            island.AddObstacle(spot);
        foreach (var wood in island.plan.Woods)
            island.AddWood(wood);
        foreach (var spot in island.plan.Places)
            island.AddPatch("ground/clearing", spot.Place, PatchRadius);
        foreach (var spot in island.plan.Scenery)
            island.Add(spot.Kind, spot.Place);
        foreach (var (kind, count) in island.plan.Strewn)
            island.Strew(kind, count);
        return island.map;
    }

    void AddGround()
    {
        var picture = "ground/" + plan.Ground;
        map.Children.Add(new("ground") { Components = { new Sprite(picture) { Lies = true, Order = -10 } } });
        map.Children.Add(new("sea") { Components = { new Sea(picture, Coast.Read($"maps/coasts/{plan.Ground}.json"), plan.Sea) } });
    }

    void AddObstacle(MapSpot spot)
    {
        if (spot.Kind == Water)
            return;
        Add(spot.Kind, spot.Place);
        AddPatch("ground/shade", spot.Place, spot.Radius * 1.35f);
    }

    void AddWood(MapSpot wood)
    {
        AddPatch("ground/shade", wood.Place, wood.Radius * 1.2f);
        for (var tries = 0; tries < 40 * wood.Radius; tries++)
        {
            var place = wood.Place + InCircle(wood.Radius);
            if (trees.Exists(tree => Vector3.Distance(tree, place) < TreeSpacing))
                continue;
            trees.Add(place);
            Add(wood.Kind, place);
        }
    }

    void Strew(string kind, int count)
    {
        for (; count > 0; count--)
        {
            var place = new Vector3(dice.Float(-0.5f, 0.5f) * plan.Field.X, 0, dice.Float(-0.5f, 0.5f) * plan.Field.Y);
            if (plan.Obstacles.All(spot => Vector3.Distance(spot.Place, place) > spot.Radius + 2))
                Add(kind, place);
        }
    }

    void Add(string kind, Vector3 place)
    {
        var thing = Scenery.Build(kind, dice);
        thing.LocalPosition = place;
        map.Children.Add(thing);
    }

    void AddPatch(string kind, Vector3 place, float radius) => map.Children.Add(new(kind)
    {
        LocalPosition = place,
        LocalScale = new(radius / PatchRadius),
        Components = { new Sprite { Picture = dice.Pick(Pictures.Frames(kind)), Lies = true, Order = -8 } },
    });

    Vector3 InCircle(float radius) => dice.InCircle(radius) is var place ? new(place.X, 0, place.Y) : default;
}
