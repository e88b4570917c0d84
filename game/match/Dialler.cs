using System.Collections.Concurrent;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;

namespace Skirmora;

/// <summary>Opens the connections to rooms, and says in the terminal why a server can't be reached.</summary>
sealed class Dialler : DelegatingHandler
{
    /// <summary>The reasons that the terminal already shows, by the server's address.</summary>
    readonly ConcurrentDictionary<Uri, string> told = new();

    public Dialler() => InnerHandler = new SocketsHttpHandler
    {
        ConnectCallback = Dial.Connect,
        // Each is a new connection, because a used one may have died unnoticed.
        PooledConnectionLifetime = TimeSpan.Zero,
        UseCookies = false,
        AllowAutoRedirect = false,
        SslOptions = new() { RemoteCertificateValidationCallback = IsValid },
    };

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stopped)
    {
        var server = request.RequestUri!;
        try
        {
            var answer = await base.SendAsync(request, stopped);
            if (answer.StatusCode == HttpStatusCode.SwitchingProtocols)
                told.TryRemove(server, out _);
            else
                Tell(server, $"The answer is {(int)answer.StatusCode}. The server may be too busy, or something else answers, such as the login page of a Wi-Fi.");
            return answer;
        }
        catch (Exception trouble)
        {
            Tell(server, Explain(trouble));
            throw;
        }
    }

    /// <summary>The game keeps trying, so each reason is only told once in a row.</summary>
    void Tell(Uri server, string reason)
    {
        if (told.TryGetValue(server, out var last) && last == reason)
            return;
        told[server] = reason;
        Log.Info($"No connection to {server.Scheme}://{server.Authority}: {reason}");
    }

    static string Explain(Exception trouble) => trouble switch
    {
        OperationCanceledException => "It doesn't answer.",
        HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError } => "No machine with this name was found.",
        HttpRequestException { InnerException: SocketException { SocketErrorCode: SocketError.ConnectionRefused } } =>
            "No server is running there, or it uses another port.",
        HttpRequestException { InnerException: InvalidCredentialException certificate } => certificate.Message,
        HttpRequestException { HttpRequestError: HttpRequestError.SecureConnectionError } => "It doesn't speak TLS. Try ws:// instead of wss://.",
        HttpRequestException { HttpRequestError: HttpRequestError.ResponseEnded } => "It hangs up. If it speaks TLS, try wss:// before its name.",
        _ => (trouble.InnerException ?? trouble).Message,
    };

    /// <summary>Refuses the same certificates as usual, but says what is wrong with them.</summary>
    static bool IsValid(object request, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors) => errors switch
    {
        SslPolicyErrors.None => true,
        _ when errors.HasFlag(SslPolicyErrors.RemoteCertificateNameMismatch) => throw new InvalidCredentialException("Its certificate is for another name."),
        // Either the owner has forgotten to renew it, or this machine's clock is wrong.
        _ when certificate is X509Certificate2 { NotBefore: var begin, NotAfter: var end } && DateTime.Now is var now && (now < begin || now > end) =>
            throw new InvalidCredentialException($"Its certificate is valid from {begin:yyyy-MM-dd} to {end:yyyy-MM-dd}. This machine's date is {now:yyyy-MM-dd}."),
        _ => throw new InvalidCredentialException("This machine doesn't trust its certificate."),
    };
}
