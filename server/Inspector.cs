namespace Skirmora.Server;

/// <summary>Looks for mistakes that the server's owner has to correct, so that the log names them before players notice.</summary>
sealed class Inspector(Certificate certificate, Tuning tuning, Messages messages, Offers offers) : BackgroundService
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    protected override async Task ExecuteAsync(CancellationToken stopping)
    {
        while (!stopping.IsCancellationRequested)
        {
            certificate.Check();
            tuning.Check();
            messages.Check();
            offers.Check();
            await Task.Delay(Pause, stopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }
}
