namespace Skirmora.Rooms;

/// <summary>The other servers of the cluster. A lone server has none.</summary>
sealed class Neighbours(string ownAddress, Func<double> clock)
{
    // A new room opens on another server only if that one has so many players less.
    const int Imbalance = 100;

    readonly List<Neighbour> all = [];

    public void Renew(Neighbour neighbour)
    {
        all.RemoveAll(former => former.Address == neighbour.Address);
        all.Add(neighbour);
    }

    public void ForgetSilent() => all.RemoveAll(neighbour => clock() - neighbour.HeardAt > Timing.Silence);

    public IEnumerable<RoomListing> VisibleRooms(string lobby) => all.SelectMany(neighbour => neighbour.VisibleRooms(lobby));

    /// <summary>The name of the player's room, empty outside of one; none if the player is on none of these servers.</summary>
    public string? RoomOf(string lobby, string userId) =>
        all.Select(neighbour => neighbour.RoomOf(lobby, userId)).FirstOrDefault(room => room != null);

    /// <summary>Where a player should go whose room isn't here; none if this server should answer.</summary>
    public string? HostFor(string lobby, EnterRequest request, int playersHere)
    {
        if (request.Kind == EnterKind.Random)
            return all.Find(neighbour => neighbour.VisibleRooms(lobby).Any(room => room.Fits(request.Options)))?.Address;
        if (all.Find(neighbour => neighbour.Hosts(lobby, request.Room)) is { } host)
            return host.Address;
        return request.Kind switch
        {
            EnterKind.Create => FindQuiet(playersHere),
            EnterKind.JoinOrCreate => FindFirst(),
            _ => null,
        };
    }

    string? FindQuiet(int playersHere) =>
        all.Where(neighbour => neighbour.Players + Imbalance < playersHere).MinBy(neighbour => neighbour.Players)?.Address;

    // Friends may ask for the same new room at the same moment, each its own server. So all servers must think of the same one.
    string? FindFirst()
    {
        var first = all.Select(neighbour => neighbour.Address).Append(ownAddress).Min();
        return first == ownAddress ? null : first;
    }
}
