using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Skirmora.Server;

/// <summary>
/// The connections that aren't a player's socket. Anybody can open thousands of them and say nothing, until the server has no more. So when there are too
/// many, the address that has the most loses its oldest one. The room service does the same with the sockets.
/// </summary>
/// <param name="most">How many there can be.</param>
sealed class Guests(int most)
{
    /// <summary>By address, the oldest first.</summary>
    readonly Dictionary<string, LinkedList<ConnectionContext>> all = [];
    int count;

    public async Task Admit(ConnectionContext connection, ConnectionDelegate next)
    {
        var home = GameServer.NameOf(((IPEndPoint)connection.RemoteEndPoint!).Address);
        var place = new LinkedListNode<ConnectionContext>(connection);
        var guest = new Guest(() => Remove(home, place));
        connection.Features.Set(guest);
        Add(home, place)?.Abort();
        try
        {
            await next(connection);
        }
        finally
        {
            guest.Leave();
        }
    }

    /// <returns>Who has to go instead; null if there is space for everybody.</returns>
    ConnectionContext? Add(string home, LinkedListNode<ConnectionContext> place)
    {
        lock (all)
        {
            if (!all.TryGetValue(home, out var others))
                all.Add(home, others = []);
            others.AddLast(place);
            if (++count <= most)
                return null;
            var (crowd, theirs) = all.MaxBy(known => known.Value.Count);
            var oldest = theirs.First!;
            Remove(crowd, oldest);
            return oldest.Value;
        }
    }

    void Remove(string home, LinkedListNode<ConnectionContext> place)
    {
        lock (all)
        {
            if (place.List is not { } others)
                return;
            others.Remove(place);
            count--;
            if (others.Count == 0)
                all.Remove(home);
        }
    }

    /// <param name="Leave">Called when the connection ends, or becomes a player's socket.</param>
    public sealed record Guest(Action Leave);
}
