using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Manages the league's season and the player's place in it. The server is authoritative for both.</summary>
public sealed partial class LeagueController : Component
{
    /// <summary>How long the results are shown, unless the server sets a time.</summary>
    static readonly TimeSpan TimeForResults = TimeSpan.FromDays(2);

    /// <summary>How long the season may take before the league counts as out of reach.</summary>
    const float SecondsForSeason = 10;

    /// <summary>The minimum pause before a request is repeated.</summary>
    const float SecondsBetweenQuestions = 20;

    /// <summary>Seconds between two updates of the teams. Other players keep earning points, and the operator can end a season early.</summary>
    const float SecondsBetweenLooks = 120;

    static LeagueRecord own = new();

    /// <summary>The season that the server has sent. It overrides the tuning file.</summary>
    static JsonObject? season;

    /// <summary>Whether the server may have started another season, because the operator can end one early.</summary>
    static bool isOutdated;
    static DateTime joinStarted, playingTime, endedTime, closedTime;

    static Phase lastPhase;

    /// <summary>When to fetch the season, send the player's points, and fetch the teams again.</summary>
    static double nextQuestion, nextReport, nextLook;

    /// <summary>Until when the season may still come. The wait begins with the program, and again with each server that it reaches.</summary>
    static double awaitedUntil = SecondsForSeason;

    static LeagueController() => App.OnRestart(() =>
    {
        (own, season, match, AreTeamsKnown, TeamPlayerScore, TeamPlayerRank) = (new(), null, 0, false, 0, 0);
        (joinStarted, playingTime, endedTime, closedTime) = (default, default, default, default);
        (nextQuestion, nextReport, nextLook, lastPhase, isTested, isOutdated, awaitedUntil) = (0, 0, 0, Phase.NotActive, false, false, SecondsForSeason);
        Seen.Clear();
        TopPlayers.Clear();
        KnownPrizes.Clear();
        Guests.Clear();
    });

    /// <summary>Raised when the teams or the player's membership may have changed.</summary>
    public static Signal OnLeagueTeamsUpdated { get; } = new();
    public static Signal OnLeagueTeamJoined { get; } = new();
    public static Signal OnLeagueTeamJoinFailed { get; } = new();
    public static Signal OnLeagueTopPlayersUpdated { get; } = new();

    /// <summary>
    /// Raised when the season has ended or the next one has begun. If the game wasn't running at that time, it is raised after the next start.
    /// </summary>
    public static Signal OnLeagueEnded { get; } = new();

    /// <summary>Whether the player is connected to a server that has a league. One with another version only keeps what the player has.</summary>
    public static bool IsAvailable =>
        !Multiplayer.IsOtherVersion && (isTested || (season != null && ServerCommunicationController.Instance is { IsRegisteredOnServer: true }));

    /// <summary>Whether the league may be available in a moment.</summary>
    public static bool IsAwaited => !IsAvailable && Multiplayer.Client.Line != Line.Alone && Time.Now < awaitedUntil;

    /// <summary>The id of the player's team, as confirmed by the server; -1 for none.</summary>
    public static int LeagueJoinedTeamId => own.JoinedTeamId;

    static Balancing Tuning => Balancing.Instance;
    static DateTime Now => TimeController.Instance?.CurrentServerUTCTime ?? Time.Utc;

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, HandleOnTickAction);
        Hear(ServerCommunicationController.OnServerReached, ForgetServer);
        Hear(ServerCommunicationController.OnPlayerRegistered, ForgetServer);
        Hear(Balancing.OnBalancingUpdated, HandleOnBalancingUpdated);
        Hear(GameController.OnRestart, HandleOnRestart);
        Hear(GameController.OnMatchEnded, HandleOnMatchEnded);
        Hear(OnLeagueTeamsUpdated, MarkTeam);
    }

    /// <summary>Drops the unsent points, because this install now belongs to a different player.</summary>
    public static void BecomeAnother()
    {
        own.Scores.Clear();
        ForgetServer();
    }

    /// <summary>Forgets the season and the teams, because the server or the player may have changed.</summary>
    static void ForgetServer()
    {
        (season, AreTeamsKnown, nextQuestion, nextReport, awaitedUntil) = (null, false, 0, 0, Time.Now + SecondsForSeason);
        MarkTeam();
        // Hide the spinner, which may still be waiting for an answer from the previous server.
        MainUIController.Instance?.SetWaitingSpinner(false);
    }

    /// <summary>Fetches the server's settings again, because the tuning file has overwritten them.</summary>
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
        if (season != null && Time.Now >= nextLook && GameController.Instance is { CurrentMatch: GameController.MatchState.None })
            Refresh();
        if (season != null && own.Scores.Exists(score => score.IsOpen) && Time.Now >= nextReport)
            SendScores();
    }

    /// <summary>Raises <see cref="OnLeagueEnded"/> when the season has ended.</summary>
    static void TellPhase()
    {
        var phase = GetCurrentLeagueState();
        if (phase == Phase.Ended && lastPhase != Phase.Ended)
            OnLeagueEnded.Raise();
        lastPhase = phase;
    }

    /// <summary>Reads the season from the server's settings.</summary>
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

    /// <summary>Sends the player's points, and then fetches the teams and the player's rank.</summary>
    public static void Refresh()
    {
        nextLook = Time.Now + SecondsBetweenLooks;
        SendScores();
        ServerCommunicationController.Instance?.GetLeagueTeams();
        if (IsPlayerInLeagueTeam())
            ServerCommunicationController.Instance?.GetLeagueTeamTopPlayer();
    }

    /// <summary>Updates the times of the season. If it is a new season, forgets the last one.</summary>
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
        // A season with a lower id counts as new, too, because the server may have lost its data.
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
        own.IsResultSeen = false;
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

    /// <summary>The player's team, or single-player league; null if there is none.</summary>
    public static LeagueTeam? OwnTeam => Tuning.GetLeagueTeamById(own.JoinedTeamId);

    /// <summary>The time until players can join a team again.</summary>
    public static TimeSpan TimeToNextSeason => closedTime > Now ? closedTime - Now : TimeSpan.Zero;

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

    public static void LoadValues(JsonObject record)
    {
        own = LeagueRecord.Read(record);
        // If the program ended during a match, keep that match as the current one, so that its points are shown together with the result.
        if (match == 0)
            match = own.Scores.LastOrDefault()?.Match ?? 0;
        UpdateLeagueTimes();
        // The record may come from another machine and contain an outdated team, so fetch the player's team again.
        if (season != null)
            Refresh();
    }

    public static JsonObject SaveValues()
    {
        // Players who quit in the middle of a match are still paid at the next start, so their team gets its points, too.
        if (GameController.Instance is { CurrentMatch: not GameController.MatchState.None })
            NotePoints();
        return own.ToJson();
    }
}
