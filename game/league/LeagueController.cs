using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Knows the league's season and the player's place in it. The server has the last word on both.</summary>
public sealed partial class LeagueController : Component
{
    const string RecordKey = "LeagueSave";

    /// <summary>How long the results are shown, unless a server says otherwise.</summary>
    static readonly TimeSpan TimeForResults = TimeSpan.FromDays(2);

    /// <summary>The pause before a server that hasn't answered is asked again.</summary>
    const float SecondsBetweenQuestions = 20;

    /// <summary>
    /// How often the server is asked, because others fight while the player is in the menu, and the server's owner can end a season early.
    /// </summary>
    const float SecondsBetweenLooks = 120;

    static LeagueRecord own = new();

    /// <summary>The season according to the server in reach, which overrides the tuning file.</summary>
    static JsonObject? season;

    /// <summary>Whether the server may be in another season, because its owner can end one early.</summary>
    static bool isOutdated;
    static DateTime joinStarted, playingTime, endedTime, closedTime;

    static Phase lastPhase;

    /// <summary>When the next question to the server is due.</summary>
    static double nextQuestion, nextReport, nextLook;

    static LeagueController() => App.OnRestart(() =>
    {
        (own, season, AreTeamsKnown, TeamPlayerScore, TeamPlayerRank) = (new(), null, false, 0, 0);
        (joinStarted, playingTime, endedTime, closedTime) = (default, default, default, default);
        (nextQuestion, nextReport, nextLook, lastPhase, isTested, isOutdated) = (0, 0, 0, Phase.NotActive, false, false);
        (match, home) = (0, "");
        TopPlayers.Clear();
        KnownPrizes.Clear();
        Guests.Clear();
    });

    /// <summary>Raised when the teams, or the player's place in them, may have changed.</summary>
    public static Signal OnLeagueTeamsUpdated { get; } = new();
    public static Signal OnLeagueTeamJoined { get; } = new();
    public static Signal OnLeagueTeamJoinFailed { get; } = new();
    public static Signal OnLeagueTopPlayersUpdated { get; } = new();

    /// <summary>Raised when the season has its results or the next one has begun, even if the game only notices when it starts.</summary>
    public static Signal OnLeagueEnded { get; } = new();

    /// <summary>Whether a server with a league is in reach, so that there is something to show.</summary>
    public static bool IsAvailable =>
        isTested || (season != null && ServerCommunicationController.Instance is { IsRegisteredOnServer: true });

    /// <summary>The player's team as confirmed by the server; -1 for none.</summary>
    public static int LeagueJoinedTeamId => own.JoinedTeamId;

    static Balancing Tuning => Balancing.Instance;
    static DateTime Now => TimeController.Instance?.CurrentServerUTCTime ?? Time.Utc;

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, HandleOnTickAction);
        Hear(ServerCommunicationController.OnServerReached, ForgetServer);
        Hear(ServerCommunicationController.OnPlayerRegistered, _ => ForgetServer());
        Hear(Balancing.OnBalancingUpdated, HandleOnBalancingUpdated);
        Hear(GameController.OnRestart, HandleOnRestart);
        Hear(GameController.OnMatchEnded, HandleOnMatchEnded);
        Hear(OnLeagueTeamsUpdated, MarkTeam);
    }

    /// <summary>This install has become another player, who doesn't get anything that the last one won.</summary>
    public static void BecomeAnother()
    {
        own.Scores.Clear();
        ForgetServer();
    }

    /// <summary>Another server has another league, and another player may have a different place in it.</summary>
    static void ForgetServer()
    {
        (season, AreTeamsKnown, nextQuestion, nextReport) = (null, false, 0, 0);
        MarkTeam();
        // The last server's answer to an application won't arrive any more.
        MainUIController.Instance?.SetWaitingSpinner(false);
    }

    /// <summary>The tuning file has replaced the server's teams and gifts.</summary>
    static void HandleOnBalancingUpdated()
    {
        UpdateLeagueTimes();
        if (season != null)
            ServerCommunicationController.Instance?.GetBalancingData();
    }

    static void HandleOnTickAction()
    {
        TellPhase();
        if (ServerCommunicationController.Instance is not { IsRegisteredOnServer: true } server)
            return;
        if ((season == null || isOutdated || Now < joinStarted || Now >= closedTime) && Time.Now >= nextQuestion)
        {
            nextQuestion = Time.Now + SecondsBetweenQuestions;
            server.GetBalancingData();
        }
        if (season != null && IsLeagueInPlayingState() && Time.Now >= nextLook && GameController.Instance is { CurrentMatch: GameController.MatchState.None })
            Refresh();
        if (season != null && own.Scores.Exists(score => score.IsOpen) && Time.Now >= nextReport)
            SendScores();
    }

    /// <summary>Announces once that there are results.</summary>
    static void TellPhase()
    {
        var phase = GetCurrentLeagueState();
        if (phase == Phase.Ended && lastPhase != Phase.Ended)
            OnLeagueEnded.Raise();
        lastPhase = phase;
    }

    /// <summary>Takes over the season from the server's configuration.</summary>
    public static void ParseSeason(JsonObject? json)
    {
        if (json == null || isTested)
            return;
        (season, isOutdated) = (json, false);
        KnownPrizes.Clear();
        foreach (var prize in (json.List("prizes") ?? []).Take(MostPrizes))
            if (prize is JsonArray { Count: 2 } pair)
                KnownPrizes.Add(new(pair[0].AsInt(), pair[1].AsInt()));
        UpdateLeagueTimes();
        Refresh();
    }

    /// <summary>Asks the server for the teams and the player's place, once it has the player's points.</summary>
    public static void Refresh()
    {
        nextLook = Time.Now + SecondsBetweenLooks;
        SendScores();
        ServerCommunicationController.Instance?.GetLeagueTeams();
        if (IsPlayerInLeagueTeam())
            ServerCommunicationController.Instance?.GetLeagueTeamTopPlayer();
    }

    /// <summary>Takes over the times of the season, and forgets the last season if this is a new one.</summary>
    public static void UpdateLeagueTimes()
    {
        var tuning = Tuning;
        if (season != null)
        {
            tuning.IsSinglePlayerLeagueActive = season.Bool("single");
            tuning.LeagueSeasonId = season.Int("season");
            tuning.LeagueJoinStartedUnixTimestamp = season.Int("joins");
            tuning.LeaguePlayingStartUnixTimestamp = season.Int("plays");
            tuning.LeagueEndedUnixTimestamp = season.Int("ends");
            tuning.LeagueJoinTeamLocalDelayInSeconds = Math.Max(0, season.Int("wait"));
        }
        joinStarted = Helpers.TimeFromUnixTimestamp(tuning.LeagueJoinStartedUnixTimestamp);
        playingTime = Helpers.TimeFromUnixTimestamp(tuning.LeaguePlayingStartUnixTimestamp);
        endedTime = Helpers.TimeFromUnixTimestamp(tuning.LeagueEndedUnixTimestamp);
        closedTime = season != null ? Helpers.TimeFromUnixTimestamp(season.Int("closes")) : endedTime + TimeForResults;
        // A different server may be in an earlier season.
        if (tuning.LeagueSeasonId != 0 && own.SeasonId != tuning.LeagueSeasonId)
        {
            if (own.SeasonId != 0)
                OnLeagueEnded.Raise();
            ResetLeagueSeason();
            own.SeasonId = tuning.LeagueSeasonId;
        }
        OnLeagueTeamsUpdated.Raise();
    }

    public static void ResetLeagueSeason()
    {
        (own.JoinedTeamId, own.JoinRequestedTeamId) = (LeagueRecord.NoTeam, LeagueRecord.NoTeam);
        own.JoinRequestDate = default;
        CloseApplication();
        own.Seen.Remove(LeagueRecord.ResultSeen);
        (TeamPlayerScore, TeamPlayerRank) = (0, 0);
        TopPlayers.Clear();
    }

    public static Phase GetCurrentLeagueState() => Now switch
    {
        _ when joinStarted == default => Phase.NotActive,
        var now when now < joinStarted => Phase.NotActive,
        var now when now < playingTime => IsPlayerInLeagueTeam() ? Phase.Prewarm : Phase.Joining,
        var now when now < endedTime => Phase.Playing,
        var now when now < closedTime => Phase.Ended,
        _ => Phase.NotActive,
    };

    public static bool IsLeagueInPlayingState() => GetCurrentLeagueState() == Phase.Playing;

    public static bool IsPlayerInLeagueTeam() => own.JoinedTeamId != LeagueRecord.NoTeam;

    public static bool CanShowLeagueObjects() => IsLeagueInPlayingState() && IsPlayerInLeagueTeam();

    /// <summary>The player's team or league, if there is one.</summary>
    public static LeagueTeam? OwnTeam => Tuning.GetLeagueTeamById(own.JoinedTeamId);

    public static TimeSpan GetTimeLeftInLeaguePhase() => GetTimeLeftInLeaguePhase(GetCurrentLeagueState());

    public static TimeSpan GetTimeLeftInLeaguePhase(Phase phase)
    {
        var left = phase switch
        {
            Phase.Playing => endedTime - Now,
            Phase.Joining or Phase.Prewarm => playingTime - Now,
            _ => TimeSpan.Zero,
        };
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    public static void LoadValues(JsonObject? json)
    {
        SavedRecord.Load(json, RecordKey, record => own = LeagueRecord.Read(record));
        // If the program ended during a match, its points for the league are shown later, with its result.
        if (match == 0)
            match = own.Scores.LastOrDefault()?.Match ?? 0;
        UpdateLeagueTimes();
        // A record from another machine may be older than the player's place in a team.
        if (season != null)
            Refresh();
    }

    public static JsonObject SaveValues()
    {
        // A player who closes the game in the middle of a match is paid for it at the next start, and so is the team.
        if (GameController.Instance is { CurrentMatch: not GameController.MatchState.None })
            NotePoints();
        return SavedRecord.Save(RecordKey, own.ToJson());
    }
}
