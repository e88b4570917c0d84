using System.Net;

namespace Skirmora.Server;

/// <summary>
/// Lets only some saved games travel at once: they are large, and those whose last bytes never come, or are never taken, would fill the memory.
/// The oldest gives way to the next. An honest one takes a moment, so nobody keeps the others at an address from saving.
/// </summary>
sealed class SavesUnderWay
{
    /// <summary>An honest game has one under way, and maybe one that it has given up.</summary>
    const int OfPlayer = 2;

    /// <summary>A whole school may save after a round.</summary>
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
            // On this machine is only who runs the server.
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
        // One that gave way may have been the last.
        if (all.TryGetValue(whose, out var saves) && saves.Remove(context) && saves.Count == 0)
            all.Remove(whose);
    }
}
