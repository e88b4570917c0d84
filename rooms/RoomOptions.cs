namespace Skirmora.Rooms;

/// <summary>How a new room is set up.</summary>
public sealed record RoomOptions
{
    /// <summary>
    /// The property that says when the room's round began, as a stamp; 0 before that. The master begins the round by setting it to any value, and the room
    /// itself notes the time. So all clocks count from the same moment, and no master can turn them.
    /// </summary>
    public const string StartKey = "OpenRoomServerTimestamp";

    /// <summary>How many seats the room has.</summary>
    public int MaxPlayers { get; init; } = 8;

    /// <summary>Whether others may enter.</summary>
    public bool IsOpen { get; init; } = true;

    /// <summary>Whether the lobby lists the room, and a random join can find it.</summary>
    public bool IsVisible { get; init; } = true;

    /// <summary>The properties that the room starts with.</summary>
    public IReadOnlyDictionary<string, Value> Properties { get; init; } = new Dictionary<string, Value>();

    /// <summary>Keys of the properties that the lobby shows and a random join can ask for.</summary>
    public IReadOnlyList<string> ShownProperties { get; init; } = [];
}
