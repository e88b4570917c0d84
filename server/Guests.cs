namespace Skirmora.Server;

/// <summary>
/// What anybody can begin thousands of times and never end, until the memory is full: connections that aren't a player's socket, and saved games under way. So
/// when there are too many, the address that has the most loses its oldest one. The room service does the same with the sockets.
/// </summary>
/// <param name="most">How many connections there can be. Whatever needs more memory takes the place of several.</param>
sealed class Guests(int most)
{
    /// <summary>The oldest first.</summary>
    readonly LinkedList<(Caller Caller, int Places)> all = [];
    readonly Dictionary<string, int> placesOfHomes = [];
    int taken;

    /// <param name="caller">Is dismissed when it has to make space for others.</param>
    public Guest Admit(Caller caller, int places = 1)
    {
        var guest = new LinkedListNode<(Caller, int)>((caller, places));
        foreach (var other in Add(guest))
            other.Dismiss();
        return new(() => Remove(guest));
    }

    /// <returns>Those that have to go instead.</returns>
    List<Caller> Add(LinkedListNode<(Caller Caller, int Places)> guest)
    {
        List<Caller> leaving = [];
        lock (all)
        {
            all.AddLast(guest);
            Count(guest.Value.Caller.Home, guest.Value.Places);
            while (taken > most)
            {
                var (crowd, _) = placesOfHomes.MaxBy(home => home.Value);
                var oldest = all.First!;
                while (oldest.Value.Caller.Home != crowd)
                    oldest = oldest.Next!;
                leaving.Add(oldest.Value.Caller);
                Remove(oldest);
            }
        }
        return leaving;
    }

    void Remove(LinkedListNode<(Caller Caller, int Places)> guest)
    {
        lock (all)
        {
            if (guest.List == null)
                return;
            all.Remove(guest);
            Count(guest.Value.Caller.Home, -guest.Value.Places);
        }
    }

    void Count(string home, int change)
    {
        taken += change;
        if ((placesOfHomes[home] = placesOfHomes.GetValueOrDefault(home) + change) == 0)
            placesOfHomes.Remove(home);
    }

    /// <summary>Disposed when it ends, or becomes a player's socket.</summary>
    public sealed class Guest(Action leave) : IDisposable
    {
        public void Dispose() => leave();
    }
}
