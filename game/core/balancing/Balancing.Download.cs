using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.SwarmLogic;

// The tuning file that every start fetches, and what the game server's configuration changes.
public sealed partial class Balancing
{
    const string BalancingFileName = "balancing";

    /// <summary>The server or folder that has the tuning file; by default that of the file which the build has made.</summary>
    public static string StorageLocation { get; set; } = new Uri(Path.Combine(AppContext.BaseDirectory, "tuning")).AbsoluteUri;

    /// <summary>Raised once a start, when the tuning file has been applied or has failed.</summary>
    public static Signal OnBalancingUpdated { get; } = new();

    void LoadBalancingData()
    {
        if (dontUpdateBalancing)
            NoBalancingFound();
        else
            Run(GetBalancingFromServer());
    }

    IEnumerator<Wait> GetBalancingFromServer()
    {
        var request = Web.Get($"{StorageLocation}/skirmora/cp/{BalancingFileName}.json");
        yield return Wait.For(request);
        var answer = request.Answer;
        if (answer.Status != 200)
            Log.Error(answer.Error != "" ? answer.Error : $"The tuning file can't be had, its server answers {answer.Status}.");
        if (answer.Status == 200 && Json.Parse(answer.Text, out _) is JsonObject file && IsA(JsonValueKind.String, file["data"]))
            ParseJSON(file.Text("data"));
        else
            NoBalancingFound();
    }

    static void NoBalancingFound()
    {
        Log.Debug("No Balancing data found!");
        OnBalancingUpdated.Raise();
    }

    /// <summary>Takes the rewards for league invitations from the game server's answer to "config".</summary>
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
            // An unknown name goes with the type before it.
            type = pair[0].AsText() switch
            {
                "gold" => RewardType.Gold,
                "globes" => RewardType.Globes,
                "gems" => RewardType.Rubies,
                _ => type,
            };
            LeagueInviteRewards.Add(new(type, pair[1].AsInt()));
        }
    }

    static bool IsA(JsonValueKind kind, JsonNode? node) => node?.GetValueKind() == kind;
}
