namespace Skirmora.Rooms;

/// <summary>A player's request to enter a room.</summary>
sealed record EnterRequest(
    EnterKind Kind, string Room, RoomOptions Options, string Nick, IReadOnlyDictionary<string, Value> PlayerProperties)
{
    /// <summary>
    /// Separates the avoided masters from the avoided rooms in a message. Otherwise somebody could name a room after an honest master, and have that
    /// master avoided.
    /// </summary>
    const string Divider = "";

    /// <summary>Keys of the properties that must be the same in the room and in the options of a random join.</summary>
    public IReadOnlyList<string> Alike { get; init; } = [];

    /// <summary>Those that the options have.</summary>
    public IReadOnlyList<KeyValuePair<string, Value>> Wanted => field ??= [.. Options.Properties.Where(property => Alike.Contains(property.Key))];

    /// <summary>Those that the options don't have, so that the room mustn't have them either.</summary>
    public IReadOnlySet<string> Unwanted => field ??= Alike.Where(key => !Options.Properties.ContainsKey(key)).ToHashSet();

    /// <summary>User ids of masters whose rooms a random join avoids.</summary>
    public IReadOnlyList<string> AvoidedMasters { get; init; } = [];

    /// <summary>Names of other rooms that a random join avoids.</summary>
    public IReadOnlyList<string> AvoidedRooms { get; init; } = [];

    /// <summary>
    /// Whether a random join only accepts rooms with the wanted seats and properties. The server sets this while enough players are online.
    /// </summary>
    public bool IsChoosy { get; init; }

    /// <summary>
    /// Whether another server has sent the player here. Then this server must handle the request itself, and not send the player to yet another one.
    /// </summary>
    public bool IsSentOn { get; init; }

    public bool Avoids(string room, string masterId) => AvoidedMasters.Contains(masterId) || AvoidedRooms.Contains(room);

    public void Write(MessageWriter message)
    {
        message.Start(ClientMessage.Enter).Byte((byte)Kind).Text(Room)
            .Number(Options.MaxPlayers).Bool(Options.IsOpen).Bool(Options.IsVisible).Properties(Options.Properties);
        WriteKeys(message, Options.ShownProperties);
        message.Text(Nick).Properties(PlayerProperties);
        WriteKeys(message, Alike);
        WriteKeys(message, [.. AvoidedMasters, Divider, .. AvoidedRooms]);
        message.Bool(IsSentOn);
    }

    static void WriteKeys(MessageWriter message, IReadOnlyList<string> keys)
    {
        message.Number(keys.Count);
        foreach (var key in keys)
            message.Text(key);
    }

    public static EnterRequest Read(ref MessageReader message)
    {
        var kind = (EnterKind)message.Byte();
        if (kind > EnterKind.Random)
            throw new OffenceException(DisconnectCause.BrokenMessage, $"An unknown way into a room, {(byte)kind}.");
        var room = message.Name();
        var options = new RoomOptions
        {
            MaxPlayers = Math.Clamp(message.Number(), 1, Limits.Players),
            IsOpen = message.Bool(),
            IsVisible = message.Bool(),
            Properties = Table(message.Properties()),
            ShownProperties = ReadKeys(ref message),
        };
        var (nick, properties, alike, avoided) =
            (message.Name(), Table(message.Properties()), ReadKeys(ref message), ReadKeys(ref message));
        var masters = avoided.TakeWhile(name => name != Divider).ToArray();
        var request = new EnterRequest(kind, room, options, nick, properties)
        {
            Alike = alike,
            AvoidedMasters = masters,
            AvoidedRooms = [.. avoided.Skip(masters.Length + 1)],
            IsSentOn = message.Bool(),
        };
        message.End();
        return request;
    }

    static Dictionary<string, Value> Table(KeyValuePair<string, Value>[] properties)
    {
        var table = new Dictionary<string, Value>();
        table.Change(properties);
        return table;
    }

    static string[] ReadKeys(ref MessageReader message)
    {
        var keys = new string[Math.Min(message.Number(), Limits.Properties)];
        for (var i = 0; i < keys.Length; i++)
            keys[i] = message.Name();
        return keys;
    }
}
