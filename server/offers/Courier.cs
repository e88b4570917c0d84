using Microsoft.Data.Sqlite;
using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>Tells players of the gifts that the server's owner has just given them: the command that does so reaches no game.</summary>
sealed class Courier(Transactions transactions, RoomService rooms) : BackgroundService
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    long last = transactions.Last;

    protected override async Task ExecuteAsync(CancellationToken stopping)
    {
        while (true)
        {
            await Task.Delay(Pause, stopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            // The accounts are closed then.
            if (stopping.IsCancellationRequested)
                return;
            try
            {
                TellOfGifts();
            }
            catch (SqliteException)
            {
                // Somebody else keeps the file busy. The gifts are told the next time.
            }
        }
    }

    void TellOfGifts()
    {
        var next = transactions.Last;
        if (next == last)
            return;
        foreach (var player in transactions.GiftedSince(last))
            rooms.Tell($"{player}", new News(News.Gift));
        last = next;
    }
}
