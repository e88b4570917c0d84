using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>Keeps the rooms running, and logs once a minute how many there are.</summary>
sealed class Pulse(RoomService rooms, ILogger<Pulse> log) : BackgroundService
{
    const int BeatsAMinute = 240;

    static readonly TimeSpan Pause = TimeSpan.FromMinutes(1) / BeatsAMinute;

    protected override async Task ExecuteAsync(CancellationToken stopping)
    {
        var written = rooms.Status;
        for (var beat = 1; !stopping.IsCancellationRequested; beat++)
        {
            await Task.Delay(Pause, stopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            rooms.Update();
            if (beat % BeatsAMinute != 0 || rooms.Status == written)
                continue;
            written = rooms.Status;
            log.LogInformation("{Status}", written);
        }
    }
}
