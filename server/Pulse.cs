using System.Diagnostics;

namespace Skirmora.Server;

/// <summary>Keeps the rooms running, and logs once a minute how many there are.</summary>
sealed class Pulse(Turns turns, ILogger<Pulse> log) : BackgroundService
{
    const int BeatsAMinute = 240;

    static readonly TimeSpan LongestTurn = TimeSpan.FromMilliseconds(1);

    static readonly TimeSpan Pause = TimeSpan.FromMinutes(1) / BeatsAMinute;

    protected override async Task ExecuteAsync(CancellationToken stopping)
    {
        var written = await turns.Take(rooms => rooms.Status);
        for (var beat = 1; !stopping.IsCancellationRequested; beat++)
        {
            await Task.Delay(Pause, stopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            await Update();
            var status = await turns.Take(rooms => rooms.Status);
            if (beat % BeatsAMinute != 0 || status == written)
                continue;
            written = status;
            log.LogInformation("{Status}", written);
        }
    }

    async Task Update()
    {
        using var steps = (await turns.Take(rooms => rooms.UpdateInSteps())).GetEnumerator();
        while (await turns.Take(_ => GoOn(steps)))
        {
        }
    }

    /// <summary>Does as much as fits into a short turn.</summary>
    /// <returns>Whether something is left to do.</returns>
    static bool GoOn(IEnumerator<bool> steps)
    {
        var begun = Stopwatch.GetTimestamp();
        while (steps.MoveNext())
        {
            if (Stopwatch.GetElapsedTime(begun) > LongestTurn)
                return true;
        }
        return false;
    }
}
