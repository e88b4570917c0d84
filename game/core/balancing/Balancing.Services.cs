namespace Skirmora.SwarmLogic;

// Online services: servers, web pages and the league.
public sealed partial class Balancing
{
    [MayDiffer] public bool ForceUpdate = false; // whether the player has to get a newer version first
    [MayDiffer] public bool AreNonEuropeUserBlocked = false;

    // Game server
    public bool isBackendServerOnline = false; // whether the game uses the server's accounts, friends and league

    // Web pages
    [Authored, MayDiffer] public string UrlAboutUs = "";
    [Authored, MayDiffer] public string UrlTermsOfUse = "";
    [Authored, MayDiffer] public string UrlDataPrivacy = "";
    [Authored, MayDiffer] public string UrlHelpCenter = "";
    [Authored, MayDiffer] public string UrlNewsPage = "";
    [Authored, MayDiffer] public string UrlRatingPage = ""; // where players rate the game; without it, nobody is asked to
    [Authored, MayDiffer] public string LeagueResultUrl = "";
    [Authored, MayDiffer] public string InviteLandingPageUrl = "";
    [Authored, MayDiffer] public string DevInviteLandingPageUrl = "";

    // League
    public bool IsSinglePlayerLeagueActive = false;
    public int LeagueSeasonId = 0;
    public int LeagueJoinStartedUnixTimestamp = 0;
    public int LeaguePlayingStartUnixTimestamp = 0;
    public int LeagueEndedUnixTimestamp = 0;
    public int LeagueJoinTeamLocalDelayInSeconds = 86400; // until the player can confirm an application to a team
    public int LeagueJoinTeamFirstNotificationDelayInSeconds = 3600;
    public int LeagueJoinTeamSecondNotificationDelayInSeconds = 54000;
    [MayDiffer] public int LeagueNewsId = 0;
    public int MaxLeagueTeamSize = 500;
    public List<LeagueTeam> LeagueTeams =
    [
        new() { TeamId = 1, TeamName = "Team 1" },
        new() { TeamId = 2, TeamName = "Team 2" },
        new() { TeamId = 3, TeamName = "Team 3" },
        new() { TeamId = 4, TeamName = "Team 4" },
    ];
    public string[] LeagueYoutuberUserIDs = ["1", "2", "3", "4"]; // players who start at level 6

    // League invitations
    public int LeagueInviteCardCheckingLockedInMinutes = 60;
    public List<Reward> LeagueInviteRewards =
    [
        new(RewardType.Gold, 100),
        new(RewardType.Gold, 500),
        new(RewardType.Gold, 750),
        new(RewardType.Gold, 1000),
        new(RewardType.Rubies, 1),
        new(RewardType.Rubies, 5),
        new(RewardType.Rubies, 10),
        new(RewardType.Rubies, 15),
    ];
}
