using System.Text.Json.Nodes;

namespace Skirmora.Environments;

/// <summary>The contents of a map's file. All places are relative to the middle of the field.</summary>
public sealed class MapPlan
{
    MapPlan(JsonNode? file)
    {
        var field = PlaceOf(file.List("field"));
        Field = new(field.X, field.Z);
        Margin = file.Float("margin");
        Ground = file.Text("ground");
        Sea = Color.Of(Convert.ToUInt32(file.Text("sea", "0"), 16));
        Weather = file.Text("weather");
        SpawnPoints = [.. (file.List("spawnPoints") ?? []).Select(PlaceOf)];
        Obstacles = SpotsOf(file.Object("obstacles"));
        Woods = SpotsOf(file.Object("woods"));
        Places = SpotsOf(file.Object("places"));
        Scenery = SpotsOf(file.Object("scenery"));
        MenuView = PlaceOf(file.Object("menu").List("view"));
        MenuScenery = SpotsOf(file.Object("menu").Object("scenery"));
        Strewn = [.. (file.Object("strewn") ?? []).Select(entry => (entry.Key, entry.Value.AsInt()))];
    }

    /// <summary>The names of all maps.</summary>
    public static IEnumerable<string> Names => Content.List("maps", ".json").Select(file => Path.GetFileNameWithoutExtension(file));

    /// <summary>The width and depth of the ground on which armies walk.</summary>
    public Vector2 Field { get; }

    /// <summary>How far armies stay away from the field's border.</summary>
    public float Margin { get; }

    /// <summary>The name of the island, shared by its picture and its coast.</summary>
    public string Ground { get; }

    /// <summary>The colour of the open water.</summary>
    public Color Sea { get; }

    /// <summary>What drifts through the air: "rain", "petals", or empty for nothing.</summary>
    public string Weather { get; }

    /// <summary>The places where armies enter the field, clockwise.</summary>
    public IReadOnlyList<Vector3> SpawnPoints { get; }

    /// <summary>The obstacles that nobody can walk through.</summary>
    public IReadOnlyList<MapSpot> Obstacles { get; }

    /// <summary>Woods with trees of one kind, in which armies can hide.</summary>
    public IReadOnlyList<MapSpot> Woods { get; }

    /// <summary>The places where something can be conquered.</summary>
    public IReadOnlyList<MapSpot> Places { get; }

    /// <summary>Purely decorative objects.</summary>
    public IReadOnlyList<MapSpot> Scenery { get; }

    /// <summary>Small plants and stones that are scattered everywhere, and how many of them.</summary>
    public IReadOnlyList<(string Kind, int Count)> Strewn { get; }

    /// <summary>The point of the island that the menu shows.</summary>
    public Vector3 MenuView { get; }

    /// <summary>
    /// The scenery around <see cref="MenuView"/>, with positions relative to it. An entry with a radius is repeated until it fills a circle of that size.
    /// </summary>
    public IReadOnlyList<MapSpot> MenuScenery { get; }

    public static MapPlan Read(string name) => new(Content.ReadJson($"maps/{name}.json"));

    /// <summary>Reads a list of places for each kind of thing. Each place has an x and a z, and may have a radius.</summary>
    static MapSpot[] SpotsOf(JsonObject? kinds) =>
    [
        .. from kind in kinds ?? []
           from spot in kind.Value as JsonArray ?? []
           select new MapSpot(kind.Key, PlaceOf(spot), spot is JsonArray { Count: > 2 } circle ? circle[2].AsFloat() : 0),
    ];

    static Vector3 PlaceOf(JsonNode? spot) =>
        spot is JsonArray { Count: > 1 } place ? new(place[0].AsFloat(), 0, place[1].AsFloat()) : default;
}
