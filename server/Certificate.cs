using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Server.Kestrel.Https;

namespace Skirmora.Server;

/// <summary>
/// The server's TLS certificate. When it expires, clients can't connect, so players meet only bots and don't know why. It can be renewed while people
/// play: new connections get whatever certificate is in the file by then, and the others go on.
/// </summary>
sealed class Certificate(Settings settings, TimeProvider time, ILogger<Certificate> log)
{
    static readonly TimeSpan Notice = TimeSpan.FromDays(14);

    /// <summary>The last version of the file that could be used; null if the server doesn't use TLS.</summary>
    Version? current = settings.Certificate == null ? null : Read(settings.Certificate);

    string trouble = "";
    DateTimeOffset nextWarning;

    /// <param name="Written">The file's text.</param>
    /// <param name="Context">The server's certificate, and the others in the file, which vouch for it.</param>
    sealed record Version(string Written, SslStreamCertificateContext Context);

    /// <summary>What a new connection gets.</summary>
    public ValueTask<SslServerAuthenticationOptions> Show(TlsHandshakeCallbackContext connection) =>
        new(new SslServerAuthenticationOptions { ServerCertificateContext = current?.Context });

    /// <exception cref="CryptographicException">
    /// The file can't be used. At the start, the program ends with this one-line message instead of the web server's stack trace.
    /// </exception>
    static Version Read(string file, Version? former = null)
    {
        var written = File.ReadAllText(file);
        if (written == former?.Written)
            return former;
        try
        {
            using var certificate = X509Certificate2.CreateFromPem(written, written);
            var all = new X509Certificate2Collection();
            all.ImportFromPem(written);
            // Windows can't use a key that comes directly from such a text.
            return new(written, SslStreamCertificateContext.Create(X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pkcs12), null), all));
        }
        // .NET throws the second one if an elliptic key belongs to another certificate.
        catch (Exception mistake) when (mistake is CryptographicException or ArgumentException)
        {
            throw new CryptographicException($"'{file}' doesn't hold a certificate and its key: {mistake.Message}", mistake);
        }
    }

    /// <summary>Finds out whether the certificate has been renewed, and logs once a day if it has to be.</summary>
    public void Check()
    {
        if (current == null)
            return;
        Renew(settings.Certificate!);
        DateTimeOffset end = current.Context.TargetCertificate.NotAfter;
        var now = time.GetUtcNow();
        if (now < end - Notice || now < nextWarning)
            return;
        nextWarning = now.AddDays(1);
        log.LogWarning("The certificate {Expires} on {End:yyyy-MM-dd}. Games don't connect to a server with an expired one, so renew it.",
            now < end ? "expires" : "expired", end);
    }

    /// <summary>While the file can't be used, the server keeps its former certificate, and says once why.</summary>
    void Renew(string file)
    {
        try
        {
            var latest = Read(file, current);
            trouble = "";
            if (latest == current)
                return;
            (current, nextWarning) = (latest, default);
            log.LogInformation("New connections now get the certificate that expires on {End:yyyy-MM-dd}", latest.Context.TargetCertificate.NotAfter);
        }
        catch (Exception mistake) when (mistake is CryptographicException or IOException or UnauthorizedAccessException)
        {
            if (mistake.Message != trouble)
                log.LogWarning("The server keeps its former certificate: {Reason}", trouble = mistake.Message);
        }
    }
}
