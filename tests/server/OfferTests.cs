using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Skirmora.Server.Tests;

/// <summary>Web pages that earn players rubies when they open them, and gifts from the server's owner.</summary>
public class OfferTests : RequestTest
{
    const string Page = """{ "id": "page", "title": { "en": "A page", "de": "Eine Seite" }, "address": "https://example.org/", "rubies": 25 }""";

    static readonly JsonNode Signature =
        JsonNode.Parse(typeof(Offer).Assembly.GetManifestResourceStream("offers.json")!, documentOptions: new() { CommentHandling = System.Text.Json.JsonCommentHandling.Skip })!;

    async Task Begin(string offers)
    {
        await Serve();
        foreach (var name in (string[])["ANNA", "BO"])
            await Register(name);
        await File.WriteAllTextAsync(Path.Combine(Coast.Folder, "offers.json"), offers, TestContext.Current.CancellationToken);
    }

    Task<(int Code, JsonNode? Data)> List(string who, string language = "en", string? key = null)
    {
        var query = $"appid={Signature["AppId"]}&locale={language}&timestamp=1900000000&";
        var hash = Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(query + (key ?? (string)Signature["ApiKey"]!))));
        return Ask(who, $"GET /feed/v1/offers.json?{query}hashkey={hash}");
    }

    async Task<string[]> OwedTo(string who) =>
        [.. (await Ask(who, "GET /offer/list")).Data!["transactions"]!.AsArray().Select(one => $"{one!["type"]} {one["amount"]} {one["currency"]}")];

    async Task<string[]> NumbersOf(string who) =>
        [.. (await Ask(who, "GET /offer/list")).Data!["transactions"]!.AsArray().Select(one => (string)one!["transactionId"]!)];

    [Fact]
    public async Task EachAccountIsPaidOnceWhateverItTells()
    {
        await Begin($"[{Page}]");
        Assert.Equal("Eine Seite", (string)(await List("ANNA", "de")).Data!["offers"]![0]!["title"]!);
        Assert.Equal("A page", (string)(await List("ANNA", "xx")).Data!["offers"]![0]!["title"]!);
        Assert.Equal(400, (await List("ANNA", key: "guessed")).Code);
        foreach (var (offer, code) in ((string, int)[])[("other", 400), ("page", 200), ("page", 400), ("", 400)])
            Assert.Equal(code, (await Ask("ANNA", "POST /transactions", ("type", "offer"), ("offer", offer), ("value", "9000"), ("currency", "gems"))).Code);
        Assert.Equal(["offer 25 gems"], await OwedTo("ANNA"));
        Assert.Empty((await List("ANNA")).Data!["offers"]!.AsArray());

        // Bo neither gets Anna's reward nor can confirm it.
        Assert.Single((await List("BO")).Data!["offers"]!.AsArray());
        Assert.Empty(await OwedTo("BO"));
        var number = (await NumbersOf("ANNA")).Single();
        await Ask("BO", $"DELETE /offer/{number}");
        Assert.Single(await OwedTo("ANNA"));
        await Ask("ANNA", $"DELETE /offer/{number}");
        Assert.Empty(await OwedTo("ANNA"));
        Assert.Equal(400, (await Ask("ANNA", "POST /transactions", ("type", "offer"), ("offer", "page"))).Code);
    }

    /// <summary>
    /// A file with a single mistake isn't used at all. Until the owner corrects it, the answer is 503, which tells clients to try again later.
    /// </summary>
    [Theory]
    [InlineData("""[{ "id": "page", """)]
    [InlineData("""{ "id": "page" }""")]
    [InlineData("[7]")]
    [InlineData("""[{ "id": "page", "id": "other", "title": { "en": "A page" }, "address": "https://example.org/", "rubies": 25 }]""")]
    [InlineData($"[{Page}, {Page}]")]
    [InlineData("""[{ "title": { "en": "A page" }, "address": "https://example.org/", "rubies": 25 }]""")]
    [InlineData("""[{ "id": "page", "title": "A page", "address": "https://example.org/", "rubies": 25 }]""")]
    [InlineData("""[{ "id": "page", "title": { "en": "A page" }, "address": "file:///etc/passwd", "rubies": 25 }]""")]
    [InlineData("""[{ "id": "page", "title": { "en": "A page" }, "address": "javascript:alert(1)", "rubies": 25 }]""")]
    [InlineData("""[{ "id": "page", "title": { "en": "A page" }, "address": "https://example.org/", "picture": "/etc/passwd", "rubies": 25 }]""")]
    [InlineData("""[{ "id": "page", "title": { "en": "A page" }, "address": "https://example.org/", "rubies": -25 }]""")]
    [InlineData("""[{ "id": "page", "title": { "en": "A page" }, "address": "https://example.org/", "rubies": 99999999999 }]""")]
    public async Task WhatTheOwnerHasWrittenWrongPaysNothing(string offers)
    {
        await Begin(offers);
        Assert.Equal(503, (await List("ANNA")).Code);
        Assert.Equal(503, (await Ask("ANNA", "POST /transactions", ("type", "offer"), ("offer", "page"))).Code);
        Assert.Empty(await OwedTo("ANNA"));
    }

    /// <summary>The owner uses the gift command while the server is running.</summary>
    [Theory]
    [InlineData("ANNA_1000 500 gold", "ANNA_1000 gets 500 gold.", "custom 500 gold")]
    [InlineData("anna 3 rubies", "ANNA_1000 gets 3 rubies.", "custom 3 gems")]
    [InlineData("ANNA_1001 500 gold", "Nobody is called ANNA_1001.", "")]
    [InlineData("ANNA_BO 500 gold", "Nobody is called ANNA_BO.", "")]
    [InlineData("ANNA_0 500 gold", "Nobody is called ANNA_0.", "")]
    [InlineData("BO 500 gold", "Who of them? BO_1002, BO_1001", "")]
    [InlineData("ANNA_1000 -500 gold", "Nobody can be given -500 gold, only 1 to 1000000 gold, rubies or globes.", "")]
    [InlineData("ANNA_1000 9999999999 gold", "Nobody can be given 9999999999 gold, only 1 to 1000000 gold, rubies or globes.", "")]
    [InlineData("ANNA_1000 5 wood", "Nobody can be given 5 wood, only 1 to 1000000 gold, rubies or globes.", "")]
    public async Task TheOwnerGivesWhatCanBeGiven(string command, string answer, string owed)
    {
        await Begin("[]");
        await Ask("", "POST /users", ("name", "BO"), ("password", Coast.SecretOf("BO THE YOUNGER")));
        Assert.Equal(owed != "", Gift.Book([.. command.Split(' '), .. Coast.WhereAccountsAre], out var said));
        Assert.Equal(answer, said);
        Assert.Equal(owed == "" ? [] : [owed], await OwedTo("ANNA"));
    }

    [Theory]
    [InlineData("gems", "100", 200)]
    [InlineData("gems", "-100", 400)]
    [InlineData("gems", "9999999999999999999", 400)]
    [InlineData("gold", "100", 400)]
    public async Task WhatTheStoreHasSoldIsAddedUp(string currency, string value, int code)
    {
        await Begin("[]");
        for (var time = 0; time < 2; time++)
            Assert.Equal(code, (await Ask("ANNA", "POST /transactions", ("type", "purchase"), ("currency", currency), ("value", value))).Code);
        using var database = Coast.OpenDatabase();
        Assert.Equal(code == 200 ? 200L : null, database.Ask("SELECT amount FROM purchases WHERE player = 1000"));
        Assert.Empty(await OwedTo("ANNA"));
    }

    [Fact]
    public async Task TheServersOfAClusterOweTheSame()
    {
        var one = await Coast.ServeInCluster();
        var other = await Coast.ServeInCluster();
        Reach(one.Address);
        await Register("ANNA");
        Assert.True(Gift.Book(["ANNA", "5", "gold", .. Coast.WhereAccountsAre], out _));
        Reach(other.Address);
        Assert.Equal(["custom 5 gold"], await OwedTo("ANNA"));
        await Ask("ANNA", $"DELETE /offer/{(await NumbersOf("ANNA")).Single()}");
        Reach(one.Address);
        Assert.Empty(await OwedTo("ANNA"));
    }

    [Fact]
    public async Task AGiftIsToldToWhoIsThere()
    {
        await Begin("[]");
        var anna = Coast.Add("ANNA", Home);
        List<string> heard = [];
        anna.Client.NewsCame += news => heard.Add(news.Kind);
        Coast.Until(() => anna.Client.IsReady);
        Assert.True(Gift.Book(["ANNA", "5", "gold", .. Coast.WhereAccountsAre], out _));
        Coast.Until(() => heard.Count > 0);
        Assert.Equal(["gift"], heard);
    }
}
