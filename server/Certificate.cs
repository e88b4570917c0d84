using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Skirmora.Server;

/// <summary>
/// The server's TLS certificate, loaded at startup. When it expires, clients can't connect, so players meet only bots and don't know why.
/// </summary>
sealed class Certificate(Settings settings, TimeProvider time, ILogger<Certificate> log)
{
    static readonly TimeSpan Notice = TimeSpan.FromDays(14);

    readonly DateTimeOffset end = settings.Certificate == null ? DateTimeOffset.MaxValue : ReadEnd(settings.Certificate);
    DateTimeOffset nextWarning;

    /// <summary>
    /// Reads the expiry date. If the file is invalid, the program ends with a one-line message instead of the web server's stack trace.
    /// </summary>
    static DateTimeOffset ReadEnd(string file)
    {
        try
        {
            using var certificate = X509Certificate2.CreateFromPemFile(file);
            return certificate.NotAfter;
        }
        // .NET throws the second one if an elliptic key belongs to another certificate.
        catch (Exception mistake) when (mistake is CryptographicException or ArgumentException)
        {
            throw new CryptographicException($"'{file}' doesn't hold a certificate and its key: {mistake.Message}", mistake);
        }
    }

    /// <summary>Logs once a day that the certificate must be renewed.</summary>
    public void Check()
    {
        var now = time.GetUtcNow();
        if (now < end - Notice || now < nextWarning)
            return;
        nextWarning = now.AddDays(1);
        log.LogWarning("The certificate {Expires} on {End:yyyy-MM-dd}. Games don't connect to a server with an expired one: renew it, and restart the server.",
            now < end ? "expires" : "expired", end);
    }
}
