using System.Text.Json.Nodes;

namespace Skirmora.Environments;

/// <summary>What a map's file says: where everything stands, around the middle of the field.</summary>
public sealed class MapPlan
{
    readonly JsonNode? file;

    MapPlan(JsonNode? file) => this.file = file;

    /// <summary>Reads a map of the folder "maps".</summary>
    public static MapPlan Read(string name) => new(Content.ReadJson($"maps/{name}.json"));

    /// <summary>Width and depth of the ground on which armies walk.</summary>
    public Vector2 Field => PlaceOf(file.List("field")) is var size ? new(size.X, size.Z) : default;

    /// <summary>The picture of the island, and the name of its coast.</summary>
    public string Ground => file.Text("ground");

    /// <summary>The open water.</summary>
    public Color Sea => Color.Of(Convert.ToUInt32(file.Text("sea", "2E9BC7"), 16));

    /// <summary>Where armies come onto the field, in the order of their seats.</summary>
    public IEnumerable<Vector3> SpawnPoints => (file.List("spawnPoints") ?? []).Select(PlaceOf);

    /// <summary>What nobody can walk through.</summary>
    public IEnumerable<MapSpot> Obstacles => Spots("obstacles");

    /// <summary>Trees of one kind, in which armies can hide.</summary>
    public IEnumerable<MapSpot> Woods => Spots("woods");

    /// <summary>Where something can be conquered.</summary>
    public IEnumerable<MapSpot> Places => Spots("places");

    /// <summary>What only looks good.</summary>
    public IEnumerable<MapSpot> Scenery => Spots("scenery");

    /// <summary>Small plants and stones strewn over the field: how many of each kind.</summary>
    public IEnumerable<(string Kind, int Count)> Strewn => (file.Object("strewn") ?? []).Select(entry => (entry.Key, entry.Value.AsInt()));

    IEnumerable<MapSpot> Spots(string list) =>
        from entry in file.Object(list) ?? []
        from spot in entry.Value as JsonArray ?? []
        select new MapSpot(entry.Key, PlaceOf(spot), spot is JsonArray { Count: > 2 } circle ? circle[2].AsFloat() : 0);

    static Vector3 PlaceOf(JsonNode? spot) =>
        spot is JsonArray { Count: > 1 } place ? new(place[0].AsFloat(), 0, place[1].AsFloat()) : default;
}
