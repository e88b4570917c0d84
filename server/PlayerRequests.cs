using System.Net;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Extensions.Primitives;
using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>
/// Answers the game client's HTTP requests: accounts, friends, invitations and saved games. The secret alone says who is asking. 403 is reserved for
/// unknown secrets, because the client then drops its registration. No request gets 404, because the client would give up on the server.
/// </summary>
sealed class PlayerRequests(
    Accounts accounts, Profiles profiles, Friendships friendships, SavedGames saves, Invites invites, Messages messages, Entries entries, Turns turns,
    League league, Transactions transactions, Offers offers, Clerk clerk, Disk disk, Guests guests)
{
    /// <summary>The size limit of all requests except saved games.</summary>
    const int MostBytes = 8 << 10;

    /// <summary>How many times to look for the player's room. A new room on another server takes a moment to become known here.</summary>
    const int Looks = 6;

    const string NameOfTheNameless = "VIKING";

    /// <summary>A saved game under way takes up as much memory as this many connections.</summary>
    const int PlacesOfSave = 16;

    /// <summary>The most bytes that a saved game may have in an answer.</summary>
    const int MostOfSave = 2 * SavedGames.MostBytes;

    /// <summary>How many bytes of an answer are sent at a time.</summary>
    const int Piece = 16 << 10;

    static readonly TimeSpan BetweenLooks = TimeSpan.FromSeconds(0.5);

    /// <summary>Programs read the answers, not browsers. For these, a saved game could become six times as long.</summary>
    static readonly JsonSerializerOptions Short = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Answers a player's request.</summary>
    /// <param name="given">Returns the request's value with this name; empty if there is none.</param>
    delegate Reply Answer(long id, Func<string, string> given);

    /// <summary>What a player is answered.</summary>
    /// <param name="Errand">Tells another player about it, once the database is done. Returns false if it should be tried again.</param>
    readonly record struct Reply(int Code, JsonObject Data, Func<RoomService, bool>? Errand = null)
    {
        public static implicit operator Reply((int Code, JsonObject Data) plain) => new(plain.Code, plain.Data);
    }

    static Reply Done => (200, []);
    static Reply Refused => (400, []);

    /// <summary>Tells the client to try again later.</summary>
    static Reply Unable => (503, []);

    /// <summary>The secret in a request. A user id in front of it is ignored.</summary>
    public static string SecretOf(HttpRequest request) => request.Headers.Authorization.ToString() is { Length: > 0 } bearer
        ? bearer.Replace("Bearer ", "")
        : request.Headers["auth-key"].ToString().Split('-', 3).ElementAtOrDefault(2) ?? "";

    public void Map(WebApplication app)
    {
        app.MapPost("/users", context => Serve(context, (_, given) => Register(accounts.Find(given("password"), AddressOf(context)), given), isNew: true));
        On("PUT", "/user", Update);
        On("GET", "/users", Search);
        On("GET", "/users/{whose}/friendships", (id, _) =>
            (200, new() { ["friendships"] = friendships.List(id), ["full"] = !friendships.HasRoom(id) }));
        app.MapPost("/users/{friend}/friendships", context => Serve(context, (id, given) => Befriend(id, Number(given("friend")), AddressOf(context))));
        On("PUT", "/friendships/{friendship}", (id, given) => Tell(friendships.Accept(id, Number(given("friendship")))));
        On("DELETE", "/friendships/{friendship}", (id, given) => Tell(friendships.End(id, Number(given("friendship")))));
        On("POST", "/pushes", Invite);
        On("POST", "/competitions", (id, given) => entries.Keep(
            id, Number(given("competition")), given("email"), given("type"), Number(given("value")), Number(given("minutes"))) ? Done : Refused);
        On("GET", "/messages", (_, _) => (200, new() { ["messages"] = messages.All }));
        On("POST", "/invites/{inviter}", (id, given) => invites.Note(id, Number(given("inviter"))) ? Done : Refused);
        On("GET", "/save", (id, _) => saves.Find(id) is var (record, savedAt, name)
            ? (200, new() { ["record"] = record, ["saved_at"] = savedAt, ["state"] = name })
            : Done);
        app.MapPut("/save", context => Serve(context, (id, given) => Save(id, given, AddressOf(context))));
        On("GET", "/config", (_, _) => (200, new() { ["values"] = new JsonObject { ["league"] = league.Describe(), ["invite_rewards"] = Invites.Describe() } }));
        On("GET", "/teams", (id, _) => (200, league.Teams(id)));
        app.MapPut("/team", context => Serve(context, (id, given) => Say(league.Join(id, Number(given("team_id")), AddressOf(context)))));
        On("GET", "/teams/best", (id, _) => Say(league.Best(id)));
        On("PUT", "/score", (id, given) => Say(league.Score(id, Number(given("season")), Number(given("match")), Number(given("score")))));
        On("GET", "/offer/list", ListOwed);
        On("DELETE", "/offer/{offer}", Confirm);
        On("GET", "/feed/v1/offers.json", ListOffers);
        On("POST", "/transactions", Book);
        On("POST", "/key", (id, _) => (200, new() { ["key"] = accounts.MakeKey(id) }));
        app.MapPut("/key", context => Serve(context, (_, given) => accounts.TakeKey(SecretOf(context.Request), given("key")) is { } id ? Own(id) : Refused));
        app.MapDelete("/key", context => Serve(context, (_, _) => accounts.Leave(SecretOf(context.Request), AddressOf(context)) is { } id ? Own(id) : Unable));
        app.MapFallback("{*path}", context => Send(context, 501));

        void On(string method, string path, Answer answer) => app.MapMethods(path, [method], context => Serve(context, answer));
    }

    async Task Serve(HttpContext context, Answer answer, bool isNew = false)
    {
        var request = context.Request;
        var id = isNew ? 0 : Asker.Of(context);
        if (id == null)
        {
            await Send(context, 403);
            return;
        }
        var isSave = request.Path.StartsWithSegments("/save");
        using var place = isSave ? guests.Admit(Caller.Of(context), PlacesOfSave) : null;
        context.Features.Get<IHttpMaxRequestBodySizeFeature>()!.MaxRequestBodySize = isSave ? SavedGames.MostBytes : MostBytes;
        Dictionary<string, StringValues> form;
        try
        {
            form = request.HasFormContentType ? await ReadForm(context) : [];
        }
        catch (Exception)
        {
            // A form that is too long, cut off or undecodable throws too many kinds of exceptions to list.
            await Send(context, 400);
            return;
        }
        string Given(string name) =>
            request.RouteValues.GetValueOrDefault(name) as string ?? (form.TryGetValue(name, out var value) ? value : request.Query[name]).ToString();
        var (code, data, errand) = await clerk.Ask(() => answer(id.Value, Given), context);
        // In the turn of the player who asked. Otherwise, players could make everybody else wait.
        for (var look = 1; errand != null && !await turns.Take(errand, GameServer.NameOf(AddressOf(context)), $"{id}") && look < Looks; look++)
            await Task.Delay(BetweenLooks);
        await Send(context, code, data);
    }

    /// <summary>
    /// Waits until the whole form has arrived, and then for a turn, because a long one is a lot of work. Otherwise, it would be read again from the start with
    /// every letter that arrives.
    /// </summary>
    async Task<Dictionary<string, StringValues>> ReadForm(HttpContext context)
    {
        var body = context.Request.BodyReader;
        var whole = await body.ReadAtLeastAsync(int.MaxValue, context.RequestAborted);
        body.AdvanceTo(whole.Buffer.Start);
        await Caller.Of(context).Turn;
        return await new FormPipeReader(body).ReadFormAsync();
    }

    /// <summary>Answers a request. All answers to the game have "data", by which it tells them from the login page of a hotel's Wi-Fi.</summary>
    public static async Task Send(HttpContext context, int code, JsonNode? data = null)
    {
        context.Response.StatusCode = code;
        context.Response.ContentType = "application/json";
        var answer = new JsonObject { ["status"] = code, ["data"] = data ?? new JsonObject(), ["time"] = DateTimeOffset.UtcNow.ToUnixTimeSeconds() };
        // The web server keeps what it is given until the player has read it.
        for (ReadOnlyMemory<byte> rest = JsonSerializer.SerializeToUtf8Bytes(answer, Short); !rest.IsEmpty; rest = rest[Math.Min(rest.Length, Piece)..])
            await context.Response.Body.WriteAsync(rest[..Math.Min(rest.Length, Piece)], context.RequestAborted);
    }

    static Reply Say(JsonObject? answer) => answer == null ? Refused : (200, answer);

    static IPAddress AddressOf(HttpContext context) => context.Connection.RemoteIpAddress!;

    static long Number(string text) => long.TryParse(text, out var number) ? number : -1;

    Reply Own(long id) => (200, profiles.Find(id) is { } profile ? new() { ["user"] = profile.ToJson() } : []);

    /// <summary>Registers an install, and updates its player's name and level.</summary>
    Reply Register(long? account, Func<string, string> given)
    {
        if (account is not { } id)
            return Refused;
        profiles.Rename(id, Profiles.Clean(given("name")) is not "" and var name ? name : NameOfTheNameless);
        return TakeLevel(id, given);
    }

    /// <summary>Updates a player's profile. If no name is given, the old one stays: the player may have changed it on another install.</summary>
    Reply Update(long id, Func<string, string> given)
    {
        if (given("name") is not "" and var wish)
        {
            if (Profiles.Clean(wish) is not { Length: > 0 } name)
                return Refused;
            profiles.Rename(id, name);
        }
        return TakeLevel(id, given);
    }

    /// <summary>Updates a player's level, if one is given. If that earns somebody a reward for inviting the player, they hear of it.</summary>
    Reply TakeLevel(long id, Func<string, string> given)
    {
        if (Number(given("level")) is not (> 0 and var level))
            return Own(id);
        profiles.SetLevel(id, level, Number(given("prestige_level")));
        return invites.Reward(id) is { } inviter ? Own(id) with { Errand = Bring(inviter, new News(News.Gift)) } : Own(id);
    }

    /// <summary>Stores the player's saved game. 409 means that a different one is stored, which the client should download first.</summary>
    Reply Save(long id, Func<string, string> given, IPAddress from)
    {
        var (record, names) = (given("record"), Lineage.Read(given("names")));
        return !SavedGames.CanKeep(record, names) || !TryMakeRoom(id, record, from) ? Refused : saves.Keep(id, record, names) ? Done : (409, []);
    }

    /// <summary>Makes room for a saved game in the place of the player's last one. False if it is too long, or too much was added from this address.</summary>
    bool TryMakeRoom(long id, string record, IPAddress from)
    {
        // On its way to the player, a single letter can take up six bytes.
        static int SizeOf(string record) => JsonSerializer.SerializeToUtf8Bytes(record, Short).Length;
        var size = SizeOf(record);
        return size <= Disk.OfSave || size <= MostOfSave && disk.TryTake(size - Math.Max(Disk.OfSave, SizeOf(saves.Find(id)?.Record ?? "")), from);
    }

    /// <summary>
    /// The rewards waiting for the player, and who has accepted the player's invitations. If a league season has ended, its prizes are awarded first.
    /// </summary>
    Reply ListOwed(long id, Func<string, string> given)
    {
        league.Describe();
        return (200, new() { ["transactions"] = transactions.Of(id), ["guests"] = invites.GuestsOf(id) });
    }

    Reply Confirm(long id, Func<string, string> given)
    {
        transactions.Confirm(id, Number(given("offer")));
        return Done;
    }

    Reply ListOffers(long id, Func<string, string> given) =>
        !Offers.IsSigned(given) ? Refused : offers.For(id, given("locale")) is { } open ? (200, new() { ["offers"] = open }) : Unable;

    /// <summary>Records that the player opened an offer or bought something in the store.</summary>
    Reply Book(long id, Func<string, string> given) => given("type") switch
    {
        "offer" => offers.Open(id, given("offer")) is { } isNew ? isNew ? Done : Refused : Unable,
        "purchase" => transactions.NotePurchase(id, given("currency"), Number(given("value"))) ? Done : Refused,
        _ => Refused,
    };

    Reply Search(long id, Func<string, string> given) =>
        (200, new() { ["users"] = new JsonArray([.. profiles.Search(given("name")).Where(found => found.Id != id).Select(found => found.ToJson())]) });

    Reply Befriend(long id, long friend, IPAddress from) => friendships.Ask(id, friend, from) is { } isNew ? isNew ? Tell(friend) : Done : Refused;

    /// <summary>Tells the other player that their list of friends has changed.</summary>
    static Reply Tell(long? other) => other is { } player ? Done with { Errand = Bring(player, new News(News.Friends)) } : Refused;

    static Func<RoomService, bool> Bring(long player, News news) => rooms =>
    {
        rooms.Tell($"{player}", news);
        return true;
    };

    /// <summary>Invites a friend to the room that the player is in.</summary>
    Reply Invite(long id, Func<string, string> given)
    {
        var friend = Number(given("friend_id"));
        if (!friendships.AreFriends(id, friend) || profiles.Find(id) is not { } profile)
            return Refused;
        return Done with
        {
            Errand = rooms =>
            {
                if (rooms.RoomOf($"{id}") is not { } room)
                    return false;
                rooms.Tell($"{friend}", new News(News.Invitation, profile.UniqueName, room));
                return true;
            },
        };
    }
}
