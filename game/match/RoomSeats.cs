using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// The seats of the room, one a colour. An entry is the number of a player, or minus the id of a bot's army. The master alone gives them
/// out, so two never take the same one, and nobody loses his.
/// </summary>
static class RoomSeats
{
    public const string Key = "Slots";
    public const string Free = "";

    public static string AllFree { get; } = Write(Enumerable.Repeat(Free, PlayerColors.Colors.Count));

    static CurrentRoom Room => Multiplayer.Client.Room;

    /// <summary>The seat with an entry; -1 if there is none.</summary>
    public static int Find(string entry) => Read().IndexOf(entry);

    /// <summary>Gives each player a seat who has none, and frees those of players who are gone.</summary>
    public static void SeatPlayers()
    {
        var seats = Read();
        string[] players = [.. Room.Players.Select(player => $"{player.Actor}")];
        for (var i = 0; i < seats.Count; i++)
            if (!seats[i].StartsWith('-') && !players.Contains(seats[i]))
                seats[i] = Free;
        foreach (var player in players.Except(seats).ToArray())
            if (FindSeat(seats) is >= 0 and var seat)
                seats[seat] = player;
        Change(seats);
    }

    /// <summary>The first free seat, else that of the bot who came last.</summary>
    static int FindSeat(List<string> seats)
    {
        if (seats.Contains(Free))
            return seats.IndexOf(Free);
        var lastBot = seats.MinBy(int.Parse);
        return lastBot?.StartsWith('-') == true ? seats.IndexOf(lastBot) : -1;
    }

    /// <summary>Gives the first seat with one entry another one.</summary>
    public static void Replace(string old, string with)
    {
        var seats = Read();
        if (seats.IndexOf(old) is not (>= 0 and var seat))
            return;
        seats[seat] = with;
        Change(seats);
    }

    static void Change(List<string> seats)
    {
        if (Write(seats) is var written && written != Room.Properties.Get(Key, ""))
            Room.Properties[Key] = written;
    }

    /// <summary>The entries of all seats. They are all free when a former master has written there what can't be any.</summary>
    static List<string> Read()
    {
        var written = Json.Parse(Room.Properties.Get(Key, "[]"), out _) as JsonArray ?? [];
        var seats = written.Select(seat => seat.AsText()).ToList();
        return seats.Count == PlayerColors.Colors.Count && seats.TrueForAll(seat => seat == Free || int.TryParse(seat, out _))
            ? seats
            : [.. Enumerable.Repeat(Free, PlayerColors.Colors.Count)];
    }

    static string Write(IEnumerable<string> seats) => Json.Write(new JsonArray([.. seats.Select(seat => (JsonNode)seat)]));
}
