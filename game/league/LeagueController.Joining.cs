using System.Text.Json.Nodes;

namespace Skirmora;

// How the player joins a team: an application waits for a while, then the player confirms it, and the server decides.
public sealed partial class LeagueController
{
    /// <summary>The keys of an application's reminders, and after how many seconds they come.</summary>
    static (string Key, int Seconds)[] Reminders =>
    [
        ("LastJoinTeamMainNotificationId", Tuning.LeagueJoinTeamLocalDelayInSeconds),
        ("LastJoinTeamFirstNotificationId", Tuning.LeagueJoinTeamFirstNotificationDelayInSeconds),
        ("LastJoinTeamSecondNotificationId", Tuning.LeagueJoinTeamSecondNotificationDelayInSeconds),
    ];

    /// <summary>Whether an application is open.</summary>
    public static bool LeagueJoinProcessStarted => own.JoinProcessStarted;

    /// <summary>The team that the player has applied for; -1 for none.</summary>
    public static int LeagueJoinRequestedTeamId => own.JoinRequestedTeamId;

    static TimeSpan WaitingTime => TimeSpan.FromSeconds(Tuning.LeagueJoinTeamLocalDelayInSeconds);

    /// <summary>Applies for a team, and then shows the player the result.</summary>
    public static void ApplyForTeam(int teamId)
    {
        if (!StartJoinTeamPeriode(teamId))
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.LeagueJoinFailure);
        else if (IsLastMinuteJoinPeriode())
            ServerCommunicationController.Instance?.UpdateLeagueTeam();
        else
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.LeagueApplicationVerification);
        SaveController.Instance?.Save();
    }

    /// <summary>Opens an application; false if it is too early or too late.</summary>
    public static bool StartJoinTeamPeriode(int teamToJoinId)
    {
        if (Now < joinStarted || Now > playingTime)
            return false;
        (own.JoinProcessStarted, own.JoinRequestedTeamId, own.JoinRequestDate) = (true, teamToJoinId, Now);
        SetTeamJoinLocalNotifications();
        OnLeagueTeamsUpdated.Raise();
        return true;
    }

    /// <summary>Whether an application has to be sent at once, because play would begin before it is ready.</summary>
    public static bool IsLastMinuteJoinPeriode() => (own.JoinProcessStarted ? own.JoinRequestDate : Now) + WaitingTime > playingTime;

    /// <summary>
    /// Whether the waiting time is over. There is none in the last minutes, so that a player whom the server didn't hear can ask again at once.
    /// </summary>
    public static bool IsApplicationVerificationTimeOver() =>
        own.JoinRequestDate != default && (Now >= own.JoinRequestDate + WaitingTime || IsLastMinuteJoinPeriode());

    public static TimeSpan GetTimeLeftOfApplication() =>
        own.JoinRequestDate + WaitingTime - Now is var left && left > TimeSpan.Zero ? left : TimeSpan.Zero;

    /// <summary>Whether the team that the player has applied for is ready.</summary>
    public static bool CanPlayerJoinTeam() =>
        !IsPlayerInLeagueTeam() && own.JoinProcessStarted && own.JoinRequestedTeamId != LeagueRecord.NoTeam && IsApplicationVerificationTimeOver();

    /// <summary>Takes the server's answer to the application.</summary>
    public static void ReportTeamJoinResult(int teamId)
    {
        CloseApplication();
        var isJoined = teamId != LeagueRecord.NoTeam && teamId == own.JoinRequestedTeamId;
        (own.JoinedTeamId, own.JoinRequestedTeamId) = (teamId, isJoined ? teamId : LeagueRecord.NoTeam);
        MarkTeam();
        SaveController.Instance?.Save();
        (isJoined ? OnLeagueTeamJoined : OnLeagueTeamJoinFailed).Raise();
    }

    /// <summary>
    /// Tags the player with the team that they are in, or have applied for. Messages from the server's owner can be meant for one team.
    /// </summary>
    static void MarkTeam()
    {
        var isForSinglePlayers = Tuning.IsSinglePlayerLeagueActive;
        Mark("ApplyForTeam", own.JoinRequestedTeamId, !isForSinglePlayers);
        Mark("ApplyForSinglePlayerLeague", own.JoinRequestedTeamId, isForSinglePlayers);
        Mark("JoinedTeam", own.JoinedTeamId, true);
    }

    /// <summary>Until the server has answered, the team may be from an earlier season.</summary>
    static void Mark(string mark, int teamId, bool isMeant)
    {
        if (isMeant && AreTeamsKnown && teamId != LeagueRecord.NoTeam)
            OneSignalController.Instance?.SendTag(mark, $"Team{teamId}");
        else
            OneSignalController.Instance?.DeleteTag(mark);
    }

    /// <summary>Tells the player when the team is ready, and reminds them until they come. Only the latest application counts.</summary>
    static void SetTeamJoinLocalNotifications()
    {
        DeleteTeamJoinLocalNotifications();
        var team = Tuning.GetLeagueTeamById(own.JoinRequestedTeamId)?.TeamName ?? "";
        foreach (var (key, seconds) in Reminders)
            if (LocalNotificationController.Instance is { } notifications && own.JoinRequestDate.AddSeconds(seconds) <= playingTime)
                Settings.SetInt(key, notifications.SetLocalNotification("Push.League", seconds, team));
    }

    static void CloseApplication()
    {
        own.JoinProcessStarted = false;
        DeleteTeamJoinLocalNotifications();
    }

    static void DeleteTeamJoinLocalNotifications()
    {
        foreach (var (key, _) in Reminders)
        {
            LocalNotificationController.Instance?.DeleteNotificationByID(Settings.Int(key, -1));
            Settings.Delete(key);
        }
    }

    /// <summary>The server knows best which team the player is in: it may have been decided on another machine.</summary>
    static void TakeMembership(JsonObject data)
    {
        if (isTested)
            return;
        if (data.Int("season") != own.SeasonId)
        {
            isOutdated = true;
            return;
        }
        var former = own.JoinedTeamId;
        own.JoinedTeamId = data.Int("team", LeagueRecord.NoTeam);
        if (!IsPlayerInLeagueTeam())
            return;
        CloseApplication();
        own.JoinRequestedTeamId = own.JoinedTeamId;
        if (own.JoinedTeamId != former)
            ServerCommunicationController.Instance?.GetLeagueTeamTopPlayer();
    }
}
