/*
 * Runs the engine's web requests against a small HTTP server on the loopback address, which each
 * test instance starts for itself and closes at the end. AnswerTo sends a request and runs frames
 * on the test's own thread until it is over, so it blocks. The server's side, Serve or SendOn,
 * must therefore be started first without being awaited. What the server heard is awaited only
 * after AnswerTo has returned.
 */
using System.Net;

namespace Skirmora.Engine.Tests;

public sealed class WebTests : EngineTest
{
    readonly HttpListener server = Listen();

    /// <summary>
    /// A listener's prefix ends in a slash, so tests append a path such as "users?dev=1" directly.
    /// </summary>
    string Url => server.Prefixes.Single();

    static HttpListener Listen()
    {
        while (true)
        {
            // Higher ports are also used for outgoing connections, so a free one may not stay free.
            var server = new HttpListener { Prefixes = { $"http://127.0.0.1:{Random.Shared.Next(10_000, 30_000)}/" } };
            try
            {
                // Start claims the port, so a clash shows here as an exception and the loop tries
                // another number.
                server.Start();
                return server;
            }
            catch (HttpListenerException)
            {
                // The port is taken.
            }
        }
    }

    public override void Dispose()
    {
        server.Close();
        base.Dispose();
    }

    static WebAnswer AnswerTo(WebRequest request)
    {
        Web.Send(request);
        Patience.Until(() =>
        {
            App.Frame();
            return request.IsOver;
        });
        return request.Answer;
    }

    /// <summary>Answers the next request and returns its content.</summary>
    async Task<string> Serve(int status, byte[] body)
    {
        // Completes when a request comes in, so Serve returns to its caller before that.
        var context = await server.GetContextAsync();
        using var form = new StreamReader(context.Request.InputStream);
        var heard = $"{context.Request.HttpMethod} {context.Request.RawUrl} "
            + $"{context.Request.Headers["auth-key"]} {await form.ReadToEndAsync()}";
        context.Response.StatusCode = status;
        // A fixed date lets a test compare the header exactly.
        context.Response.AddHeader("Date", "Tue, 15 Nov 1994 08:12:31 GMT");
        context.Response.Close(body, willBlock: true);
        return heard;
    }

    [Fact]
    public async Task ALongAnswerIsReadWithoutHoldingUpTheGame()
    {
        // Thread numbers start at 1, so 0 means that Read was never called.
        var (heard, reader) = (Serve(200, "Ja"u8.ToArray()), 0);
        AnswerTo(new("GET", Url) { Read = _ => reader = Environment.CurrentManagedThreadId });
        // Has to come before the await, after which the test may continue on another thread.
        Assert.True(reader != 0 && reader != Environment.CurrentManagedThreadId);
        await heard;
    }

    [Theory]
    [InlineData("POST")]
    [InlineData("PUT")]
    public async Task SendsAFormAndHearsTheAnswer(string method)
    {
        var heard = Serve(403, "Nei, Þórr"u8.ToArray());
        var answer = AnswerTo(new(method, Url + "users?dev=1")
        {
            Headers = { ["auth-key"] = "auth-7" },
            Form = { ("name", "Björn & co"), ("level", "3") },
        });

        // The form is encoded as UTF-8: "ö" becomes the two bytes C3 B6, a space becomes "+", and
        // "&" becomes "%26" so that it doesn't separate fields.
        Assert.Equal($"{method} /users?dev=1 auth-7 name=Bj%C3%B6rn+%26+co&level=3", await heard);
        Assert.Equal((403, "Nei, Þórr", ""), (answer.Status, answer.Text, answer.Error));
        Assert.Equal("Tue, 15 Nov 1994 08:12:31 GMT", answer.Headers["date"]);
    }

    /// <summary>Whatever says something about the player stays with the server that was asked.</summary>
    [Theory]
    [InlineData("", 200)]
    [InlineData("auth-7", 302)]
    public void OnlyAQuestionWithoutSecretsIsSentOn(string secret, int status)
    {
        // With the key, no second request comes, and the Serve inside SendOn keeps waiting until
        // the server is closed.
        _ = SendOn();
        var request = new WebRequest("GET", Url);
        if (secret != "")
            request.Headers["auth-key"] = secret;
        // 200 can only come from the second request, to "other"; 302 is the redirect itself,
        // handed back as the answer.
        Assert.Equal(status, AnswerTo(request).Status);
    }

    async Task SendOn()
    {
        var context = await server.GetContextAsync();
        context.Response.Redirect(Url + "other");
        context.Response.Close();
        await Serve(200, []);
    }

    [Fact]
    public void FailsWhenTheServerSaysTooMuchOrNothing()
    {
        // One byte more than the limit below.
        _ = Serve(200, new byte[1001]);
        var answer = AnswerTo(new("GET", Url) { BytesLimit = 1000 });
        Assert.Contains("1000 bytes", answer.Error);
        Assert.Equal((0, 0), (answer.Status, answer.Bytes.Length));

        // Nobody serves this second request, so only the time limit can end it.
        Assert.Contains("0.2 s", AnswerTo(new("GET", Url) { SecondsLimit = 0.2f }).Error);
    }

    [Fact]
    public void ReadsLocalFiles()
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, "picture");
        Assert.Equal((200, "picture"), (AnswerTo(new("GET", "file://" + file)).Status, AnswerTo(new("GET", "file://" + file)).Text));
        File.Delete(file);
        Assert.NotEqual("", AnswerTo(new("GET", "file://" + file)).Error);
    }

    [Theory]
    [InlineData("")]
    [InlineData("avatar.png")]
    [InlineData("ftp://localhost/")]
    [InlineData("http://localhost:1/")]
    public void AnAddressWithoutAServerIsAnErrorToo(string address) => Assert.NotEqual("", AnswerTo(new("GET", address)).Error);

    [Fact]
    public void ATestAnswersInPlaceOfTheWebInTheNextFrame()
    {
        Web.Fake = request => new(200, request.Url);
        // The request is handed back unfinished even though the fake could answer at once, so
        // callers see the same order as with a real server.
        var request = Web.Get("http://nowhere/config");
        Assert.False(request.IsOver);
        App.Frame();
        Assert.Equal("http://nowhere/config", request.Answer.Text);
    }
}
