using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// The seats of the room, one for each colour. The entry of a seat is a player's number, or the negative id of a bot's army. Only the master assigns
/// seats, so two players never take the same one, and nobody loses theirs.
/// </summary>
static class RoomSeats
{
    public const string Key = "Slots";
    public const string Free = "";

    public static string AllFree { get; } = Write(Enumerable.Repeat(Free, PlayerColors.Colors.Count));

    /// <summary>The last text that was parsed, and its seats. Cached because they are read all the time and rarely change.</summary>
    static (string Written, string[] Seats) last = ("", []);

    static CurrentRoom Room => Multiplayer.Client.Room;

    /// <summary>The seat with this entry; -1 if there is none.</summary>
    public static int Find(string entry) => Array.IndexOf(Read(), entry);

    /// <summary>Gives a seat to each player who has none, and frees the seats of players who have left.</summary>
    public static void SeatPlayers()
    {
        List<string> seats = [.. Read()];
        string[] players = [.. Room.Players.Select(player => $"{player.Actor}")];
        for (var i = 0; i < seats.Count; i++)
            if (!seats[i].StartsWith('-') && !players.Contains(seats[i]))
                seats[i] = Free;
        foreach (var player in players.Except(seats).ToArray())
            if (FindSeat(seats) is >= 0 and var seat)
                seats[seat] = player;
        Change(seats);
    }

    /// <summary>The first free seat, otherwise the seat of the bot that joined last.</summary>
    static int FindSeat(List<string> seats)
    {
        if (seats.Contains(Free))
            return seats.IndexOf(Free);
        var lastBot = seats.MinBy(int.Parse);
        return lastBot?.StartsWith('-') == true ? seats.IndexOf(lastBot) : -1;
    }

    /// <summary>Finds the first seat with the old entry, and gives it the new one.</summary>
    public static void Replace(string old, string with)
    {
        List<string> seats = [.. Read()];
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

    /// <summary>The entries of all seats. All are free if a former master has written invalid text.</summary>
    static string[] Read()
    {
        var written = Room.Properties.Get(Key, "[]");
        if (written != last.Written)
            last = (written, Read(written));
        return last.Seats;
    }

    static string[] Read(string written)
    {
        string[] seats = [.. (Json.Parse(written, out _) as JsonArray ?? []).Select(seat => seat.AsText())];
        return seats.Length == PlayerColors.Colors.Count && Array.TrueForAll(seats, seat => seat == Free || int.TryParse(seat, out _))
            ? seats
            : [.. Enumerable.Repeat(Free, PlayerColors.Colors.Count)];
    }

    static string Write(IEnumerable<string> seats) => Json.Write(new JsonArray([.. seats.Select(seat => (JsonNode)seat)]));
}
