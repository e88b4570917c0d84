using System.Text.Json.Nodes;

namespace Skirmora;

// Which explanations the player has seen. All servers have the same league, so the player needs each explanation only once.
public sealed partial class LeagueController
{
    const string SeenKey = "LeagueExplanations";

    const string
        About = "LeagueWelcomeModuleAboutSeen",
        SinglePlayerMode = "LeagueSinglePlayerModeIntroduced",
        OnlineMode = "LeagueOnlineModeIntroduced";

    static readonly HashSet<string> Seen = [];

    /// <summary>Whether the player has seen the introduction.</summary>
    public static bool IsPlayerIntroducedToLeague { get => Seen.Contains(About); set => Note(About, value); }

    public static bool LeagueSinglePlayerModeIntroduced { get => Seen.Contains(SinglePlayerMode); set => Note(SinglePlayerMode, value); }
    public static bool LeagueOnlineModeIntroduced { get => Seen.Contains(OnlineMode); set => Note(OnlineMode, value); }

    /// <summary>Whether the player has been told that the season's results are available.</summary>
    public static bool IsPlayerNotifiedAboutLeagueResult { get => own.IsResultSeen; set => own.IsResultSeen = value; }

    static void Note(string name, bool isSeen)
    {
        if (isSeen)
            Seen.Add(name);
        else
            Seen.Remove(name);
    }

    static string? WelcomeModuleOf(Phase phase) => phase switch
    {
        Phase.Joining => "LeagueWelcomeModuleJoinSeen",
        Phase.Prewarm => "LeagueWelcomeModulePrewarmSeen",
        Phase.Playing => "LeagueWelcomeModulePlayingSeen",
        Phase.RunningWithoutTeam => "LeagueWelcomeModuleRunningWithoutTeamSeen",
        _ => null,
    };

    /// <summary>Whether the player has seen the explanation of a phase. Also true if there is no explanation.</summary>
    public static bool GetWelcomeModuleSeenState(Phase phase) => WelcomeModuleOf(phase) is not { } module || Seen.Contains(module);

    public static void SetWelcomeModulSeenState(Phase phase, bool isSeen)
    {
        if (WelcomeModuleOf(phase) is { } module)
            Note(module, isSeen);
    }

    /// <summary>Marks all explanations as unseen, except for the introductions to the kinds of league.</summary>
    public static void ResetWelcomeModules()
    {
        Seen.IntersectWith([SinglePlayerMode, OnlineMode]);
        IsPlayerNotifiedAboutLeagueResult = false;
    }

    public static bool ShowLeagueResultWelcomeScreen() => GetCurrentLeagueState() == Phase.Ended && !IsPlayerNotifiedAboutLeagueResult;

    public static JsonObject SaveSeen() => SavedRecord.Save(SeenKey, new() { ["Seen"] = new JsonArray([.. Seen.Select(name => (JsonNode)name)]) });

    public static void LoadSeen(JsonObject? record) => SavedRecord.Load(record, SeenKey, saved =>
    {
        Seen.Clear();
        Seen.UnionWith((saved.List("Seen") ?? []).Select(name => name.AsText()));
    });
}
