namespace Skirmora.Server;

/// <summary>Checks the certificate and the owner's files regularly, so that mistakes are in the log before players notice them.</summary>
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
