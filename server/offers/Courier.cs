using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>Tells players of the gifts that the server's owner has just given them: the command that does so reaches no game.</summary>
sealed class Courier(Transactions transactions, RoomService rooms) : BackgroundService
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    protected override async Task ExecuteAsync(CancellationToken stopping)
    {
        for (var last = transactions.Last; !stopping.IsCancellationRequested; await Task.Delay(Pause, stopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing))
        {
            var next = transactions.Last;
            foreach (var player in next > last ? transactions.GiftedSince(last) : [])
                rooms.Tell($"{player}", new News(News.Gift));
            last = next;
        }
    }
}
