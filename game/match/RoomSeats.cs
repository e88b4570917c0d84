using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// The seats of the room, one a colour. An entry is the number of a player, or minus the id of a bot's army. Everybody may take one:
/// the change counts only if nobody else has changed the seats meanwhile, else it is tried again.
/// </summary>
static class RoomSeats
{
    public const string Key = "Slots";
    public const string Free = "";

    public static string AllFree { get; } = Write(Enumerable.Repeat(Free, PlayerColors.Colors.Count));

    /// <summary>Gives a player the first free seat, else that of the bot who came last.</summary>
    /// <param name="seated">Hears which seat it is.</param>
    public static void Take(int actor, Action<int> seated) => Change(FindSeat, $"{actor}", seated);

    /// <summary>Gives the first seat with one entry another one.</summary>
    public static void Replace(string old, string with) => Change(seats => seats.IndexOf(old), with, _ => { });

    /// <summary>The entries of all seats; no seats when somebody has written there what can't be any.</summary>
    public static List<string> Read()
    {
        var written = Json.Parse(Multiplayer.Client.Room.Properties.Get(Key, "[]"), out _) as JsonArray ?? [];
        var seats = written.Select(seat => seat.AsText()).ToList();
        return seats.Count <= PlayerColors.Colors.Count && seats.TrueForAll(seat => seat == Free || int.TryParse(seat, out _)) ? seats : [];
    }

    static int FindSeat(List<string> seats)
    {
        if (seats.Contains(Free))
            return seats.IndexOf(Free);
        var lastBot = seats.MinBy(seat => int.TryParse(seat, out var id) ? id : 0);
        return lastBot?.StartsWith('-') == true ? seats.IndexOf(lastBot) : -1;
    }

    static void Change(Func<List<string>, int> find, string entry, Action<int> done)
    {
        var room = Multiplayer.Client.Room;
        var known = room.Properties[Key];
        var seats = Read();
        var place = find(seats);
        if (place < 0)
        {
            done(0);
            return;
        }
        seats[place] = entry;
        room.Properties.Exchange(Key, known, Write(seats), isDone =>
        {
            if (isDone)
                done(place);
            else if (room.Master != null)
                Change(find, entry, done);
        });
    }

    static string Write(IEnumerable<string> seats) => Json.Write(new JsonArray([.. seats.Select(seat => (JsonNode)seat)]));
}
