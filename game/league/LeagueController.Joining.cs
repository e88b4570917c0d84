using System.Text.Json.Nodes;

namespace Skirmora;

// Joining a team: the player applies, waits for a while and confirms, and then the server decides.
public sealed partial class LeagueController
{
    /// <summary>The reminders about an application on this server, each with its key in the settings and its delay.</summary>
    static (string Key, int Seconds)[] Reminders =>
    [
        (KeyHere("LastJoinTeamMainNotificationId"), Tuning.LeagueJoinTeamLocalDelayInSeconds),
        (KeyHere("LastJoinTeamFirstNotificationId"), Tuning.LeagueJoinTeamFirstNotificationDelayInSeconds),
        (KeyHere("LastJoinTeamSecondNotificationId"), Tuning.LeagueJoinTeamSecondNotificationDelayInSeconds),
    ];

    static string KeyHere(string reminder) => Servers.KeysHere(reminder).FirstOrDefault(reminder);

    /// <summary>Whether the player has applied for a team and hasn't been accepted or refused yet.</summary>
    public static bool LeagueJoinProcessStarted => own.JoinProcessStarted;

    /// <summary>The team that the player has applied for; -1 for none.</summary>
    public static int LeagueJoinRequestedTeamId => own.JoinRequestedTeamId;

    static TimeSpan WaitingTime => TimeSpan.FromSeconds(Tuning.LeagueJoinTeamLocalDelayInSeconds);

    /// <summary>Applies for a team, and shows the player what happens next.</summary>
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

    /// <summary>Starts an application. False if teams don't accept players at the moment.</summary>
    public static bool StartJoinTeamPeriode(int teamToJoinId)
    {
        if (Now < joinStarted || Now > playingTime)
            return false;
        (own.JoinProcessStarted, own.JoinRequestedTeamId, own.JoinRequestDate) = (true, teamToJoinId, Now);
        SetTeamJoinLocalNotifications();
        OnLeagueTeamsUpdated.Raise();
        return true;
    }

    /// <summary>Whether applications are sent immediately, because play begins before the waiting time would be over.</summary>
    public static bool IsLastMinuteJoinPeriode() => (own.JoinProcessStarted ? own.JoinRequestDate : Now) + WaitingTime > playingTime;

    /// <summary>
    /// Whether the application's waiting time is over. Shortly before play begins, there is no waiting time, so a failed request can be repeated at once.
    /// </summary>
    public static bool IsApplicationVerificationTimeOver() =>
        own.JoinRequestDate != default && (Now >= own.JoinRequestDate + WaitingTime || IsLastMinuteJoinPeriode());

    public static TimeSpan GetTimeLeftOfApplication() =>
        own.JoinRequestDate + WaitingTime - Now is var left && left > TimeSpan.Zero ? left : TimeSpan.Zero;

    /// <summary>Whether the player can now join the team that they have applied for.</summary>
    public static bool CanPlayerJoinTeam() =>
        !IsPlayerInLeagueTeam() && own.JoinProcessStarted && own.JoinRequestedTeamId != LeagueRecord.NoTeam && IsApplicationVerificationTimeOver();

    /// <summary>Handles the server's answer to an application.</summary>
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
    /// Tags the player with the team that they belong to or have applied for, because the server's messages can be addressed to one team.
    /// </summary>
    static void MarkTeam()
    {
        var isForSinglePlayers = Tuning.IsSinglePlayerLeagueActive;
        Mark("ApplyForTeam", own.JoinRequestedTeamId, !isForSinglePlayers);
        Mark("ApplyForSinglePlayerLeague", own.JoinRequestedTeamId, isForSinglePlayers);
        Mark("JoinedTeam", own.JoinedTeamId, true);
    }

    /// <summary>
    /// Sets or deletes a tag. Until the server has sent the teams, no tag is set, because the player's team may be from an earlier season.
    /// </summary>
    static void Mark(string mark, int teamId, bool isMeant)
    {
        if (isMeant && AreTeamsKnown && teamId != LeagueRecord.NoTeam)
            OneSignalController.Instance?.SendTag(mark, $"Team{teamId}");
        else
            OneSignalController.Instance?.DeleteTag(mark);
    }

    /// <summary>Schedules the reminders for the latest application, and cancels those of earlier ones.</summary>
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

    /// <summary>Updates the player's team with the server's answer, because the player may have joined a team on another machine.</summary>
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
