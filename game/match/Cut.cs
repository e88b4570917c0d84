using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Limits values from other players and from servers to what the game can handle. All values of objects, calls and streams pass through
/// <see cref="Any"/> before anything uses them, and all answers of servers through <see cref="Answer"/>. Code that reads numbers from bytes or
/// properties has to limit each of them itself.
/// </summary>
public static class Cut
{
    /// <summary>The largest fractional number that an honest player can send.</summary>
    const float Largest = 10_000;

    const int LongestName = 40;

    /// <summary>The longest parts of an answer. A text of this length still fits into a window.</summary>
    const int LongestId = 50, LongestText = 500, LongestAddress = 2000, LongestList = 2500;

    /// <summary>The part of an answer that holds the player's saved game, which is checked when it is read.</summary>
    const string SavedGame = "record";

    const int MostOwned = 100_000;

    /// <summary>The most that one gift can bring.</summary>
    const int LargestGift = 1_000_000;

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

    /// <summary>
    /// Limits how much of something a saved game holds, whatever a server or a version with a fault has written there. No player has more, and sums don't
    /// overflow.
    /// </summary>
    public static int Owned(int amount) => Math.Clamp(amount, 0, MostOwned);

    /// <summary>Limits the amount of a gift from a server.</summary>
    public static int Gift(int amount) => Math.Clamp(amount, 0, LargestGift);

    /// <summary>
    /// Limits the lists and texts of a server's answer, because they are shown, and some are saved. Ids and addresses that are too long are left out:
    /// shortened ones would lead somewhere else.
    /// </summary>
    public static T Answer<T>(T said) where T : JsonNode?
    {
        if (said is JsonArray list)
        {
            if (list.Count > LongestList)
                list.RemoveRange(LongestList, list.Count - LongestList);
            foreach (var row in list)
                Answer(row);
        }
        foreach (var (name, value) in said is JsonObject members ? members.ToArray() : [])
            if (value is not JsonValue)
                Answer(value);
            else if (name != SavedGame && value.AsText() is { Length: > LongestId } text)
                said![name] = name.EndsWith("id", StringComparison.OrdinalIgnoreCase) ? null
                    : WebPage.IsPage(text) ? text.Length <= LongestAddress ? text : null
                    : string.Concat(text.EnumerateRunes().Take(LongestText));
        return said;
    }
}
