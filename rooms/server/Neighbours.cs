using System.Security.Cryptography;
using System.Text;

namespace Skirmora.Rooms;

/// <summary>The other servers of the cluster. A lone server has none.</summary>
sealed class Neighbours(string ownAddress, Func<double> clock)
{
    // No new room opens on a server with this many more players than another one, unless the room's name decides where it opens.
    const int Imbalance = 100;

    readonly List<Neighbour> all = [];

    /// <summary>Whether there is no other server at the moment.</summary>
    public bool AreNone => all.Count == 0;

    public int CountPlayers(string lobby) => all.Sum(neighbour => neighbour.CountPlayers(lobby));

    /// <summary>Stores a server's latest description, and returns any news that wasn't in the previous one.</summary>
    public IReadOnlyList<News> Renew(Neighbour neighbour)
    {
        var known = all.Find(former => former.Address == neighbour.Address)?.News ?? [];
        all.RemoveAll(former => former.Address == neighbour.Address);
        all.Add(neighbour);
        return [.. neighbour.News.Except(known)];
    }

    public void ForgetSilent()
    {
        for (var i = all.Count - 1; i >= 0; i--)
            if (clock() - all[i].HeardAt > Timing.Silence)
                all.RemoveAt(i);
    }

    /// <summary>The rooms of each server.</summary>
    public IEnumerable<IEnumerable<RoomListing>> VisibleRooms(string lobby) => all.Select(neighbour => neighbour.VisibleRooms(lobby));

    /// <summary>
    /// The name of the player's room; empty if the player isn't in a room, null if the player is on none of these servers or has another game
    /// version.
    /// </summary>
    public string? RoomOf(string lobby, string userId) =>
        all.Select(neighbour => neighbour.RoomOf(lobby, userId)).FirstOrDefault(room => room != null);

    /// <summary>The name of the player's room, for any game version; null or empty if the player isn't in a room.</summary>
    public string? RoomOf(string userId) => all.Select(neighbour => neighbour.RoomOf(userId)).FirstOrDefault(room => room != null);

    /// <summary>Whether the player connected to one of these servers after this time.</summary>
    public bool HaveSince(string userId, double then) => all.Exists(neighbour => neighbour.HasSince(userId, then));

    /// <summary>The address of the server to which the player is sent; null if this server should answer.</summary>
    public string? HostFor(string lobby, EnterRequest request, int playersHere)
    {
        var host = all.Find(neighbour => request.Kind == EnterKind.Random
            ? neighbour.HasRoomFor(lobby, request)
            : neighbour.Hosts(lobby, request.Room));
        return host != null ? host.Address
            : request.Kind == EnterKind.Join ? null
            : request.Kind == EnterKind.JoinOrCreate ? PlaceOf(request.Room)
            : PlaceFor(request, playersHere);
    }

    /// <summary>
    /// The server that opens a new room with this name; null for this one. Several players may ask for the name at the same moment on different
    /// servers, which may disagree about how many players there are. So the name alone decides.
    /// </summary>
    string? PlaceOf(string newRoom)
    {
        var place = all.Select(neighbour => neighbour.Address).Append(ownAddress)
            .MinBy(server => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{server} {newRoom}"))), StringComparer.Ordinal);
        return place == ownAddress ? null : place;
    }

    string? PlaceFor(EnterRequest newRoom, int playersHere)
    {
        var most = all.Select(neighbour => neighbour.Players).Append(playersHere).Min() + Imbalance;
        if (newRoom.Kind == EnterKind.Create && playersHere <= most)
            return null;
        // Several players may look for a battle at the same moment, each on a different server. So all servers must make the same choice.
        var quiet = all.Where(neighbour => neighbour.Players <= most).Select(neighbour => neighbour.Address);
        var first = (playersHere <= most ? quiet.Append(ownAddress) : quiet).Min(StringComparer.Ordinal);
        return first == ownAddress ? null : first;
    }
}
