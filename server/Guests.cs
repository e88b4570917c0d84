using System.Net;

namespace Skirmora.Server;

/// <summary>
/// What anybody can begin thousands of times and never end, until the server has no space left: connections that aren't a player's socket, and saved games
/// under way. So when there are too many, the address that has the most loses its oldest one. The room service does the same with the sockets.
/// </summary>
/// <param name="most">How many there can be.</param>
sealed class Guests(int most)
{
    /// <summary>What ends each of them. By address, the oldest first.</summary>
    readonly Dictionary<string, LinkedList<Action>> all = [];
    int count;

    /// <param name="dismiss">Ends it to make space for others.</param>
    public Guest Admit(IPAddress from, Action dismiss)
    {
        var (home, place) = (GameServer.NameOf(from), new LinkedListNode<Action>(dismiss));
        Add(home, place)?.Invoke();
        return new(() => Remove(home, place));
    }

    /// <returns>Ends the one that has to go instead; null if there is space for all.</returns>
    Action? Add(string home, LinkedListNode<Action> place)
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

    void Remove(string home, LinkedListNode<Action> place)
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

    /// <summary>Disposed when it ends, or becomes a player's socket.</summary>
    public sealed class Guest(Action leave) : IDisposable
    {
        public void Dispose() => leave();
    }
}
