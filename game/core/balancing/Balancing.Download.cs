using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.SwarmLogic;

// Fetches the tuning file at each start, and applies the game server's configuration.
public sealed partial class Balancing
{
    const string BalancingFileName = "balancing";
    const string FilePath = $"skirmora/cp/{BalancingFileName}.json";

    /// <summary>The settings that store the last tuning file from a game server, and the server and game version that it is for.</summary>
    const string GivenKey = "Tuning", GiverKey = "TuningServer";

    /// <summary>How many seconds the menus wait for a server that doesn't answer.</summary>
    const float Patience = 2;

    const int LongestFile = 256 << 10;

    /// <summary>
    /// The server or folder whose tuning file is used if the player's server has none. By default, this is the file that comes with the game.
    /// </summary>
    public static string StorageLocation { get; set; } = new Uri(Path.Combine(AppContext.BaseDirectory, "tuning")).AbsoluteUri;

    /// <summary>Raised once per start, when the tuning file has been applied or couldn't be loaded.</summary>
    public static Signal OnBalancingUpdated { get; } = new();

    /// <summary>Whether the server is being asked for its tuning file.</summary>
    public bool IsAwaited { get; private set; }

    void LoadBalancingData()
    {
        if (dontUpdateBalancing)
            NoBalancingFound();
        else
            Run(GetBalancingFromServer());
    }

    IEnumerator<Wait> GetBalancingFromServer()
    {
        WebAnswer? owners = null;
        if (NetworkController.UsualServer is { } server)
        {
            IsAwaited = true;
            var question = AskOwner(server);
            yield return Wait.For(question);
            IsAwaited = false;
            owners = question.Answer;
            if (TakeFromOwner(server, owners))
                yield break;
        }
        var request = Web.Get($"{StorageLocation}/{FilePath}");
        yield return Wait.For(request);
        var answer = request.Answer;
        if (answer.Status != 200)
            Log.Error(answer.Error != "" ? answer.Error : $"The tuning file can't be had, its server answers {answer.Status}.");
        if (DataOf(Read(answer)) is not { } data || !ParseJSON(data))
            NoBalancingFound();
        HearDemand(owners);
    }

    /// <summary>The owner's file may be for a newer version and hold values that this one can't use. But it must hear that it has to be updated.</summary>
    void HearDemand(WebAnswer? owners)
    {
        if (owners != null && DataOf(Read(owners)) is { } given && Json.Parse(Unquote(given), out _) is { } values && values.Bool(nameof(ForceUpdate)))
            (ForceUpdate, UrlNewsPage) = (true, values.Text(nameof(UrlNewsPage)));
    }

    static JsonObject? Read(WebAnswer answer) => answer.Status == 200 ? Json.Parse(answer.Text, out _) as JsonObject : null;

    static string? DataOf(JsonObject? file) => file?["data"] is { } data && IsA(JsonValueKind.String, data) ? data.AsText() : null;

    static WebRequest AskOwner(Uri server) =>
        Web.Send(new("GET", $"{ServerCommunicationController.AddressOf(server)}{FilePath}?version={Helpers.GetBundleVersion()}")
        {
            SecondsLimit = Patience,
            BytesLimit = LongestFile,
        });

    /// <summary>
    /// Applies the tuning file from the player's server, or the last one from there if the answer is unusable. Returns false if there is none.
    /// </summary>
    bool TakeFromOwner(Uri server, WebAnswer answer)
    {
        var giver = $"{server.Authority} {Helpers.GetBundleVersion()}";
        var file = Read(answer);
        var given = DataOf(file);
        if (given != null && ParseJSON(given))
        {
            Settings.SetText(GiverKey, giver);
            Settings.SetText(GivenKey, given);
            return true;
        }
        // The server has answered without tuning values, so its owner has removed them.
        if (file.Object("data") != null)
            Settings.Delete(GivenKey);
        if (Settings.Text(GiverKey) != giver || Settings.Text(GivenKey) is not { Length: > 0 } last || !ParseJSON(last))
            return false;
        // Only a server that is there can lock players out.
        ForceUpdate = false;
        HearDemand(answer);
        return true;
    }

    static void NoBalancingFound()
    {
        Log.Debug("No Balancing data found!");
        OnBalancingUpdated.Raise();
    }

    /// <summary>Reads the rewards for league invitations from the game server's answer to "config".</summary>
    public void ParseConfigJSON(JsonObject json)
    {
        if (json.Object("values").List("invite_rewards") is not { } entries)
            return;
        LeagueInviteRewards.Clear();
        var type = RewardType.None;
        foreach (var entry in entries.Take(LeagueRecord.MostCards))
        {
            if (entry is not JsonArray { Count: >= 2 } pair || !IsA(JsonValueKind.String, pair[0]) || !IsA(JsonValueKind.Number, pair[1]))
                continue;
            // An unknown name counts as the same type as the one before it.
            type = pair[0].AsText() switch
            {
                "gold" => RewardType.Gold,
                "globes" => RewardType.Globes,
                "gems" => RewardType.Rubies,
                _ => type,
            };
            LeagueInviteRewards.Add(new(type, Cut.Gift(pair[1].AsInt())));
        }
    }

    static bool IsA(JsonValueKind kind, JsonNode? node) => node?.GetValueKind() == kind;
}
