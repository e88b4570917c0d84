using System.Net.Http.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server.Tests;

/// <summary>
/// A test of what the server answers over HTTP. Its accounts are in a file. A class that derives from the test runs it again with PostgreSQL.
/// </summary>
public abstract class RequestTest : IAsyncDisposable
{
    Coast? coast;

    private protected Coast Coast => coast ??= new(isOnPostgres: GetType().BaseType != typeof(RequestTest));

    private protected HttpClient Http { get; private set; } = new();

    /// <summary>The server's address.</summary>
    private protected Uri Home { get; private set; } = null!;

    public async ValueTask DisposeAsync()
    {
        Http.Dispose();
        // A skipped test has no server.
        if (coast != null)
            await coast.DisposeAsync();
        GC.SuppressFinalize(this);
    }

    /// <summary>Starts the server. A newer version has already been there, and has added a column to each table, so each statement must name its columns.</summary>
    private protected async Task Serve(string? season = null, TimeProvider? time = null)
    {
        Reach(await Coast.Serve(season: season, time: time));
        Coast.AddNewerColumns();
    }

    private protected void Reach(Uri server)
    {
        Home = server;
        Http.Dispose();
        Http = new() { BaseAddress = new(Home.ToString().Replace("ws:", "http:")) };
    }

    /// <summary>Sends a player's request, and returns the answer. All requests claim the same id, because the server only looks at the secret.</summary>
    private protected Task<(int Code, JsonNode? Data)> Ask(string who, string request, params (string, string)[] form) => AskAt(Home, who, request, form);

    /// <summary>Sends a player's request to one of several servers.</summary>
    private protected async Task<(int Code, JsonNode? Data)> AskAt(Uri server, string who, string request, params (string, string)[] form)
    {
        var (method, path) = (request.Split(' ')[0], request.Split(' ')[1]);
        using var message = new HttpRequestMessage(new(method), new Uri(new(server.ToString().Replace("ws:", "http:")), path)) { Headers = { { "auth-key", $"auth-1000-{Coast.SecretOf(who)}" } } };
        if (form.Length > 0)
            message.Content = new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Item1, field.Item2)));
        using var answer = await Http.SendAsync(message);
        return ((int)answer.StatusCode, (await answer.Content.ReadFromJsonAsync<JsonNode>())!["data"]);
    }

    private protected async Task<string> Register(string name) =>
        (string)(await Ask("", "POST /users", ("name", name), ("password", Coast.SecretOf(name)))).Data!["user"]!["multiplayer_id"]!;
}
