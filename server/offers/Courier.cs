using System.Data.Common;
using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>
/// Tells players about new gifts from the server's owner. The command that gives them runs in its own process, which has no connection to any player.
/// </summary>
sealed class Courier(Transactions transactions, Turns turns, Clerk clerk) : BackgroundService
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    long last = transactions.Last;

    protected override async Task ExecuteAsync(CancellationToken stopping)
    {
        while (true)
        {
            await Task.Delay(Pause, stopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            // When the server is stopping, the accounts are already closed.
            if (stopping.IsCancellationRequested)
                return;
            try
            {
                foreach (var player in await clerk.Ask(FindGifted))
                    await turns.Take(rooms => rooms.Tell($"{player}", new News(News.Gift)));
            }
            catch (Exception trouble) when (trouble is DbException or TimeoutException)
            {
                // The database can't be reached now. Players will be told about their gifts on the next attempt.
            }
        }
    }

    List<long> FindGifted()
    {
        var next = transactions.Last;
        if (next == last)
            return [];
        var players = transactions.GiftedSince(last);
        last = next;
        return players;
    }
}
