using System.Net;

namespace Skirmora.Server;

/// <summary>
/// Limits how many saved games are transferred at once: they are large, and transfers that never finish would fill the memory. At the limit, the
/// oldest one is aborted. A normal transfer takes only a moment, so nobody can keep others at the same address from saving.
/// </summary>
sealed class SavesUnderWay
{
    /// <summary>A normal client has one transfer in progress, and perhaps one that it has abandoned.</summary>
    const int OfPlayer = 2;

    /// <summary>All players at a school may save at once after a round.</summary>
    const int OfAddress = 200;

    /// <summary>The requests of each player and each address, the oldest first.</summary>
    readonly Dictionary<string, List<HttpContext>> all = [];

    public async Task Admit(HttpContext context, RequestDelegate next)
    {
        if (!context.Request.Path.StartsWithSegments("/save") || Asker.Of(context) is not { } id)
        {
            await next(context);
            return;
        }
        var (player, from) = ($"{id}", context.Connection.RemoteIpAddress!);
        var home = $"{GameServer.HomeOf(from)}";
        lock (all)
        {
            Add(player, context, OfPlayer);
            // This machine's own address has no limit, because only the server's owner uses it.
            Add(home, context, IPAddress.IsLoopback(from) ? int.MaxValue : OfAddress);
        }
        try
        {
            await next(context);
        }
        finally
        {
            lock (all)
            {
                Remove(player, context);
                Remove(home, context);
            }
        }
    }

    void Add(string whose, HttpContext context, int most)
    {
        if (!all.TryGetValue(whose, out var saves))
            all.Add(whose, saves = []);
        saves.Add(context);
        if (saves.Count <= most)
            return;
        saves[0].Abort();
        saves.RemoveAt(0);
    }

    void Remove(string whose, HttpContext context)
    {
        // A save that was aborted to make room has already been removed from the list, and perhaps the list is gone, too.
        if (all.TryGetValue(whose, out var saves) && saves.Remove(context) && saves.Count == 0)
            all.Remove(whose);
    }
}
