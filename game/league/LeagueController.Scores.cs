using System.Text.Json.Nodes;

namespace Skirmora;

// The scores of the player and the teams.
public sealed partial class LeagueController
{
    /// <summary>The maximum number of players and prizes that are accepted from a server.</summary>
    const int MostShown = 50, MostPrizes = 10;

    static readonly List<LeaguePlayer> TopPlayers = [];
    static readonly List<LeaguePrize> KnownPrizes = [];

    /// <summary>The number of the current match. With it, the server can tell if points are sent twice.</summary>
    static int match;

    /// <summary>Whether the server has sent the teams' standings.</summary>
    public static bool AreTeamsKnown { get; private set; }

    /// <summary>The player's own score this season.</summary>
    public static int TeamPlayerScore { get; private set; }
    public static int TeamPlayerRank { get; private set; }

    /// <summary>The prizes, beginning with the one for the best rank.</summary>
    public static IReadOnlyList<LeaguePrize> Prizes => KnownPrizes;

    /// <summary>The best players in the player's team.</summary>
    public static IReadOnlyList<LeaguePlayer> GetTopPlayers() => TopPlayers;

    public static LeaguePlayer GetOwnLeaguePlayer() =>
        new(GameState.Instance?.UserIdFromServer ?? "", Player.Instance?.PlayerName ?? "", TeamPlayerScore, TeamPlayerRank, Level.PlayerLevel, Level.PrestigeLevel);

    /// <summary>The rank that decides the prize: the team's, or the player's own in a single-player season. 0 if there is none.</summary>
    public static int GetOwnRank() => !IsPlayerInLeagueTeam() ? 0 : Tuning.IsSinglePlayerLeagueActive ? TeamPlayerRank : OwnTeam?.TeamRank ?? 0;

    /// <summary>All teams, the leader first.</summary>
    public static List<LeagueTeam> GetStandings() => [.. Tuning.LeagueTeams.OrderByDescending(team => team.TeamScore)];

    /// <summary>What earns points in the player's single-player league; <see cref="SinglePlayerLeagueType.None"/> if the player isn't in one.</summary>
    public static SinglePlayerLeagueType GetSinglePlayerLeagueType() => OwnTeam?.LeagueType ?? SinglePlayerLeagueType.None;

    /// <summary>Gives the match a new number, unless the player is returning to the last match.</summary>
    static void HandleOnRestart()
    {
        if (GameController.Instance is { WasCutOff: true })
            return;
        own.Scores.RemoveAll(score => !score.IsOpen);
        match = Helpers.UnixTimestampFromDateTime(Now);
    }

    static void HandleOnMatchEnded()
    {
        NotePoints();
        SendScores();
    }

    /// <summary>Records the points that the player has earned for the team in this match so far.</summary>
    static void NotePoints()
    {
        if (!Tuning.IsSinglePlayerLeagueActive && GameController.Instance is { GamePoints: > 0 } game)
            Count(_ => (int)game.GamePoints);
    }

    /// <summary>Returns the league points from the last match, except those already shown to the player. Marks all of them as shown.</summary>
    public static int TakeGain()
    {
        if (own.Scores.Find(score => score.Match == match) is not { } score)
            return 0;
        // Once the season is over, only the points that the server already has count.
        var gain = Math.Max(0, (IsOver(score) ? score.Sent : score.Total) - score.Told);
        score.Told = score.Total;
        return gain;
    }

    /// <summary>Whether the server no longer accepts points for this match.</summary>
    static bool IsOver(LeagueScore score) => season != null && (!CanShowLeagueObjects() || score.Season != own.SeasonId);

    /// <summary>Adds a point to the player's score in a single-player league.</summary>
    public static void CountDeed()
    {
        Count(deeds => deeds + 1);
        SendScores();
    }

    /// <summary>Changes the points of the current match. Only ranked battles on a server count, and only while the season is being played.</summary>
    static void Count(Func<int, int> change)
    {
        if (!CanShowLeagueObjects() || !MatchRules.Now.IsRanked || GameController.Instance is not { IsOffline: false })
            return;
        var score = own.Scores.Find(known => known.Match == match);
        if (score == null)
            own.Scores.Add(score = new(own.SeasonId, match));
        score.Total = change(score.Total);
    }

    /// <summary>Sends the server all points that it doesn't have yet. Sending points twice does no harm.</summary>
    static void SendScores()
    {
        nextReport = Time.Now + SecondsBetweenQuestions;
        foreach (var score in own.Scores.Where(score => score.IsOpen && !IsPlayedOn(score)))
            ServerCommunicationController.Instance?.UpdateLeagueScore(score);
    }

    /// <summary>Whether to hold back the points because the match is still being played. Teams only get them after the match.</summary>
    static bool IsPlayedOn(LeagueScore score) =>
        !Tuning.IsSinglePlayerLeagueActive && score.Match == match && GameController.Instance is { CurrentMatch: not GameController.MatchState.None };

    /// <summary>Handles the server's answer to the points of a match.</summary>
    internal static void ParseScoreResponse(ServerResponseData response, LeagueScore score, int total)
    {
        if (response.Code == 200)
            score.Sent = Math.Max(score.Sent, total);
        else if (response.Code == 400 && IsOver(score))
            score.Total = score.Sent;
        else if (response.Code == 400)
            // The server may have started another season, so fetch its times again.
            isOutdated = true;
        if (response.JsonData.Object("user") is { } user)
            TeamPlayerScore = Math.Max(0, user.Int("score"));
    }

    /// <summary>Reads the number of members and the score of each team.</summary>
    public static void ParseTeams(JsonObject? data)
    {
        if (data.List("teams") is not { } teams)
            return;
        foreach (var entry in teams)
            if (Tuning.GetLeagueTeamById(entry.Int("id")) is { } team)
                (team.MemberCount, team.TeamScore) = (Math.Clamp(entry.Int("member_count"), 0, team.SizeNow), Math.Max(0, entry.Int("score")));
        var standings = GetStandings();
        foreach (var team in standings)
            team.TeamRank = standings.IndexOf(team) + 1;
        var isNews = !AreTeamsKnown;
        AreTeamsKnown = true;
        TakeMembership(data!);
        OnLeagueTeamsUpdated.Raise();
        // The player's team has only just become known, so fetch the messages for that team.
        if (isNews)
            OneSignalController.Look();
    }

    /// <summary>Reads the best players in the player's team, and the player's own rank.</summary>
    public static void ParseLeagueTeamTopPlayers(JsonObject? data)
    {
        if (data == null)
            return;
        TakeMembership(data);
        TeamPlayerScore = Math.Max(0, data.Int("score"));
        TeamPlayerRank = Math.Clamp(data.Int("rank"), 1, Tuning.MaxLeagueTeamSize);
        TopPlayers.Clear();
        foreach (var player in (data.List("best") ?? []).Take(MostShown))
            TopPlayers.Add(new(player.Text("multiplayer_id"), GuiHelpers.WriteInList(player.Text("name")),
                Math.Max(0, player.Int("score")), TopPlayers.Count + 1, player.Int("level", 1), Math.Max(0, player.Int("prestige_level"))));
        OnLeagueTopPlayersUpdated.Raise();
    }
}
