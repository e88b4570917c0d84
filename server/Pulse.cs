namespace Skirmora.Server;

/// <summary>Keeps the rooms running, and logs once a minute how many there are.</summary>
sealed class Pulse(Turns turns, ILogger<Pulse> log) : BackgroundService
{
    const int BeatsAMinute = 240;

    static readonly TimeSpan Pause = TimeSpan.FromMinutes(1) / BeatsAMinute;

    protected override async Task ExecuteAsync(CancellationToken stopping)
    {
        var written = await turns.Take(rooms => rooms.Status);
        for (var beat = 1; !stopping.IsCancellationRequested; beat++)
        {
            await Task.Delay(Pause, stopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            var status = await turns.Take(rooms =>
            {
                rooms.Update();
                return rooms.Status;
            });
            if (beat % BeatsAMinute != 0 || status == written)
                continue;
            written = status;
            log.LogInformation("{Status}", written);
        }
    }
}
