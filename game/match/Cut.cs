namespace Skirmora;

/// <summary>
/// Limits values from other players to what the game can handle. All values of objects, calls and streams pass through <see cref="Any"/> before anything
/// uses them. Code that reads numbers from bytes or properties has to limit each of them itself.
/// </summary>
public static class Cut
{
    /// <summary>The largest fractional number that an honest player can send.</summary>
    const float Largest = 10_000;

    const int LongestName = 40;

    public static Value Any(Value value) => value.Kind switch
    {
        ValueKind.Vector2 => Place(value.Or(Vector2.Zero)),
        ValueKind.Vector3 => Place(value.Or(Vector3.Zero)),
        ValueKind.Float => Number(value.Or(0f)),
        ValueKind.Text => Name(value.Or("")),
        _ => value,
    };

    static float Number(float number) => float.IsFinite(number) ? Math.Clamp(number, -Largest, Largest) : 0;

    /// <summary>Limits how far outside the battlefield a position can be.</summary>
    public static Vector3 Place(Vector3 place)
    {
        var near = new Vector3(Number(place.X), Number(place.Y), Number(place.Z));
        return EnvironmentController.Instance?.ClampPointToEnvironment(near) ?? near;
    }

    /// <inheritdoc cref="Place(Vector3)"/>
    public static Vector2 Place(Vector2 place) => Helpers.Vector3ToVector2(Place(Helpers.Vector2ToVector3(place)));

    /// <summary>Limits a move to <paramref name="reach"/>, the longest distance that can have been covered.</summary>
    public static Vector3 Way(Vector3 from, Vector3 to, float reach) =>
        Vector3.Distance(from, to) <= reach ? to : from + (to - from).Direction() * reach;

    /// <summary>Limits the number of soldiers in one swarm.</summary>
    public static ushort Soldiers(ushort count) => (ushort)Math.Min(count, Balancing.Instance.MaxBoidAmount);

    /// <summary>Filters another player's name by the same rules as the local player's.</summary>
    public static string Name(string name) => Player.Filter(name[..Math.Min(name.Length, LongestName)]);
}
