/*
 * Shows the league's screens and windows by playing the server's part. A Season describes a moment
 * in the league, and Tell turns it into JSON for LeagueController's Parse methods, with times
 * relative to now. Add builds a screen at once next to a ShownServer, then a Cue tells the season
 * after ShownServer.SecondsUntilReached and runs an optional extra action on top. AddWindow and
 * AddResult do the same for feedback windows, but tell the season directly. The order matters:
 * Tell sends an empty guest list and fresh teams, so invitations, applications and long names must
 * follow it.
 */
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The league's screens and windows in every phase.</summary>
static class LeagueGallery
{
    /// <summary>
    /// Seconds in a day, as the season's times are Unix timestamps.
    /// </summary>
    const int Day = 86400;

    /// <summary>
    /// Used both as invited friends and as a team's best players. There are eight, so Bring(8)
    /// takes the whole list, and a larger number would bring no more. The row of Ws tests a very
    /// wide name.
    /// </summary>
    static readonly string[] Names = ["RAGNHILD", "GUNNARSSON77", "OLE", "SIGRID", "BJOERN", "TORE", "WWWWWWWWWWWW", "ASTRID"];

    /// <summary>A season that the gallery simulates.</summary>
    /// <param name="Plays">Days until the playing phase begins; negative if it has already begun.</param>
    /// <param name="Team">The id of the player's team; -1 for none.</param>
    readonly record struct Season(double Plays, int Team, bool IsSingle = false, bool IsFull = false, int Wait = 600);

    public static void Fill()
    {
        // Tell puts the end 8 days and the closing 10 days after the start of play. So "over",
        // which began 9 days ago, ended yesterday and closes tomorrow, while "late" is a running
        // season in which the player has no team.
        Season joining = new(2.3, -1), waiting = new(0.4, 3), playing = new(-3, 3), late = new(-3, -1), over = new(-9, 3);
        Add("League: join", joining, () => new UILeagueJoinScreen());
        Add("League: applied", joining, () => new UILeagueJoinScreen(), () => LeagueController.StartJoinTeamPeriode(3));
        // Differs from the entry above only in the wait, 0 instead of 600, so the application has
        // nothing left to wait for.
        Add("League: place ready", joining with { Wait = 0 }, () => new UILeagueJoinScreen(), () => LeagueController.StartJoinTeamPeriode(3));
        // A full league means that team 2 reports 500 members instead of 97.
        Add("League: one full", joining with { IsFull = true }, () => new UILeagueJoinScreen());
        Add("League: joined", waiting, () => new UILeagueInviteScreen());
        Add("League: table", playing, () => new UILeagueProgressionScreen());
        Add("Leagues: too late", late with { IsSingle = true }, () => new UILeagueProgressionScreen());
        Add("League: longest names", playing, () => new UILeagueProgressionScreen(), TellLongest);
        Add("League: longest names to join", joining, () => new UILeagueJoinScreen(), TellLongest);
        Add("League: links", playing, () =>
        {
            // Set while the screen is being made, before its constructor runs. The news id follows
            // only after the season has been told.
            Balancing.Instance.UrlNewsPage = Balancing.Instance.UrlHelpCenter = "https://example.org/";
            return new UILeagueProgressionScreen();
        }, () =>
        {
            Balancing.Instance.LeagueNewsId = 1;
            // Raised after the id has been set, so that listeners read the new value.
            Balancing.OnBalancingUpdated.Raise();
        });
        Add("League: too late", late, () => new UILeagueProgressionScreen());
        Add("Leagues: join", joining with { IsSingle = true }, () => new UILeagueJoinScreen());
        Add("Leagues: applied", joining with { IsSingle = true }, () => new UILeagueJoinScreen(), () => LeagueController.StartJoinTeamPeriode(1));
        Add("Leagues: one full", joining with { IsSingle = true, IsFull = true }, () => new UILeagueJoinScreen());
        Add("Leagues: joined", waiting with { IsSingle = true }, () => new UILeagueInviteScreen());
        Add("Leagues: table", playing with { IsSingle = true }, () => new UILeagueProgressionScreen());
        // Gives ten entries: five moments of a season, once for teams and once for single players.
        foreach (var (name, season) in ((string, Season)[])
            [("joining", joining), ("joined", waiting), ("playing", playing), ("too late", late), ("over", over)])
        {
            AddScores($"Scores: {name}", season);
            AddScores($"Scores of single players: {name}", season with { IsSingle = true });
        }
        AddScores("Scores: all friends here", playing, friends: 8);
        Add("League: invitations", joining, () => new UILeagueInviteScreen());
        Add("League: invitations under way", joining, () => new UILeagueInviteScreen(), InviteSome);
        Add("League: joined, with friends", waiting, () => new UILeagueInviteScreen(), InviteSome);
        Add("League: all friends here", playing, () => new UILeagueInviteScreen(), () => Bring(8));
        ScreenGallery.Add("League: invitation copied", () =>
        {
            var panels = new UIFeedbackController();
            // This entry builds its own panels instead of using Add, and tells no season; the
            // window opens once the server has had time to be reached.
            panels.Element.Components.Add(new ShownServer());
            panels.Element.Components.Add(new Cue(ShownServer.SecondsUntilReached, () => panels.OpenFeedbackScreen(FeedbackScreen.LeagueInviteProcessing)));
            return panels;
        });
        // Goes without Add, so there is neither a ShownServer nor a season, and the screen has to
        // cope alone.
        ScreenGallery.Add("League: offline", () => new Canvas { Order = 10, Children = { new UILeagueJoinScreen() } });
        Add("League: gifts in small", playing, () => new UILeagueMainMenuRewardOverview(), InviteSome);
        Add("Shop: with a server", playing, () => new UIStoreScreen());
        Add("Free rubies: with a server", playing, () => new UIOfferwall());
        Add("Main screen: league", playing, () => new UIMainScreen());
        Add("Main screen: league to join", joining, () => new UIMainScreen());
        Add("Main screen: league asked", joining, () => new UIMainScreen(), () => LeagueController.StartJoinTeamPeriode(3));
        Add("Main screen: league ready", joining with { Wait = 0 }, () => new UIMainScreen(), () => LeagueController.StartJoinTeamPeriode(3));
        Add("Main screen: league joined", waiting, () => new UIMainScreen());
        Add("Main screen: league without the player", late, () => new UIMainScreen());
        Add("Main screen: league over", over, () => new UIMainScreen());
        AddWindow("League: introduction", joining, FeedbackScreen.LeagueIntroductionWM);
        AddWindow("League: application sent", joining, FeedbackScreen.LeagueApplicationVerification);
        AddWindow("League: ready to join", joining, FeedbackScreen.LeagueJoinTeam);
        AddWindow("League: not joined", joining, FeedbackScreen.LeagueJoinFailure);
        // Opens the same window as the entry above, but in a season where the player already has
        // team 3.
        AddWindow("League: joined elsewhere", waiting, FeedbackScreen.LeagueJoinFailure);
        foreach (var phase in (Phase[])[Phase.Prewarm, Phase.Playing, Phase.RunningWithoutTeam])
            FeedbackGallery.Add($"League: {phase} explained", _ =>
            {
                // The season is the running one for all three phases; the phase to explain is
                // passed on directly and not derived from the season.
                Tell(playing);
                UILeagueWelcome.Explain(phase);
            });
        AddWindow("League: results", playing, FeedbackScreen.LeagueResultsKnownWM);
        AddResult("League: after a match", playing, 1240);
        AddResult("Leagues: after a match", playing with { IsSingle = true }, 3);
    }

    /// <summary>Gives teams and players the longest possible names and scores, to test the layout.</summary>
    static void TellLongest()
    {
        // Subtracting the rank makes the scores differ while they keep eight digits: rank 1 gets
        // 12,345,677.
        foreach (var team in Balancing.Instance.LeagueTeams)
            (team.TeamName, team.TeamScore) = ("Rabenschwingen", 12_345_678 - team.TeamRank);
        // Replaces the players that Tell may have sent. Own reads only the team from this season,
        // so the -3 has no effect, and the entry for joining gets data of team 3 as well.
        LeagueController.ParseLeagueTeamTopPlayers(Own(new(-3, 3), new()
        {
            ["score"] = 1_234_567,
            ["rank"] = 480,
            ["best"] = new JsonArray([.. Enumerable.Range(1, 20).Select(id => new JsonObject { ["name"] = $"WWWWWWWWWWWW_{id}", ["score"] = 1_234_567, ["level"] = 50 })]),
        }));
    }

    static void AddScores(string name, Season season, int friends = 0)
    {
        UIScoresFriendsPanel? panel = null;
        // The panel is kept in a variable because the action that opens its tab runs later than
        // the function that creates it.
        Add(name, season, () => panel = new(), () =>
        {
            // Must come after Tell, which has just sent an empty guest list. The friends are there
            // before the tab opens.
            Bring(friends);
            panel!.Open(UIScoresFriendsPanel.ActiveTab.Scores);
        });
    }

    /// <summary>
    /// Sends the first names of the list as accepted guests; 0 sends an empty list.
    /// </summary>
    static void Bring(int friends) => LeagueController.ParseGuests(new()
    {
        ["guests"] = new JsonArray([.. Names.Take(friends).Select(name => (JsonNode)name)]),
    });

    /// <summary>Simulates four invitations: two that friends have accepted, and two without an answer yet.</summary>
    static void InviteSome()
    {
        Bring(2);
        LeagueController.SetInviteSlotState(LeagueController.InviteState.Checking, 2);
        LeagueController.SetInviteSlotState(LeagueController.InviteState.Checking, 3);
    }

    /// <summary>Starts the playing phase of a season.</summary>
    public static void TellOfPlay() => Tell(new(-3, 3));

    static void Add(string name, Season season, Func<Widget> make, Action? then = null) => ScreenGallery.Add(name, () =>
    {
        var cue = new Cue(ShownServer.SecondsUntilReached, () =>
        {
            // The season comes first, because the extra action builds on it and Tell would
            // otherwise overwrite its guests.
            Tell(season);
            then?.Invoke();
        });
        return new Canvas { Order = 10, Children = { make(), new UiCurrencyBar() }, Components = { new ShownServer(), cue } };
    });

    static void AddWindow(string name, Season season, FeedbackScreen screen) => FeedbackGallery.Add(name, panels =>
    {
        Tell(season);
        // Applies to team 3 before the window opens, even in seasons where the player already has
        // a team.
        LeagueController.StartJoinTeamPeriode(3);
        // Passes the third team in the list, so the list must hold at least three by now.
        panels.OpenFeedbackScreen(screen, Balancing.Instance.LeagueTeams[2]);
    });

    static void AddResult(string name, Season season, int points) => FeedbackGallery.Add(name, panels =>
    {
        Tell(season);
        // Before and After are the same mark, so the match brings no new level. Only the league
        // points vary between the entries.
        panels.OpenFeedbackScreen(FeedbackScreen.ScoreReward, new MatchOutcome { LeaguePoints = points, Points = 1240, Gold = 210, Xp = 130, Before = LevelMark.Now, After = LevelMark.Now });
        // Tells the season again while the window is open, so the window also meets league data
        // that arrives after it has opened.
        Tell(season);
    });

    /// <summary>
    /// Sends the season first, then the guests, the teams and, if the player has a team, its
    /// players.
    /// </summary>
    static void Tell(Season season)
    {
        var now = Helpers.UnixTimestampFromDateTime(Time.Utc);
        // A negative number lies in the past: -3 gives a start 259,200 seconds ago, which makes
        // joining begin 7 days ago and play end in 5 days.
        var plays = now + (int)(season.Plays * Day);
        LeagueController.ParseSeason(new()
        {
            ["season"] = 7,
            ["single"] = season.IsSingle,
            ["joins"] = plays - 4 * Day,
            ["plays"] = plays,
            ["ends"] = plays + 8 * Day,
            ["closes"] = plays + 10 * Day,
            ["wait"] = season.Wait,
            ["prizes"] = season.IsSingle
                ? new JsonArray(new JsonArray(1, 3000), new JsonArray(2, 2000), new JsonArray(3, 1000), new JsonArray(10, 500))
                : new JsonArray(new JsonArray(1, 1500), new JsonArray(2, 1000), new JsonArray(3, 600), new JsonArray(4, 300)),
        });
        Bring(0);
        // Before play begins, teams and players are reported with a score of 0.
        var isPlayed = season.Plays < 0;
        LeagueController.ParseTeams(Own(season, new()
        {
            ["teams"] = new JsonArray(
                Team(1, 148, isPlayed ? 412_300 : 0), Team(2, season.IsFull ? 500 : 97, isPlayed ? 398_750 : 0),
                Team(3, 163, isPlayed ? 451_020 : 0), Team(4, 12, isPlayed ? 8_400 : 0)),
        }));
        // Skipped for -1, since there is no team to report on. The players come sorted by falling
        // score, from 21,480 to 9,370 in a team season and from 90 to 27 in a single one.
        if (season.Team > 0)
            LeagueController.ParseLeagueTeamTopPlayers(Own(season, new()
            {
                ["score"] = !isPlayed ? 0 : season.IsSingle ? 12 : 6_840,
                ["rank"] = 11,
                ["best"] = new JsonArray([.. Names.Select((name, i) => new JsonObject
                {
                    ["multiplayer_id"] = $"{1001 + i}",
                    ["name"] = $"{name}_{1001 + i}",
                    ["level"] = 40 - 4 * i,
                    ["prestige_level"] = i * 3 % 7,
                    ["score"] = !isPlayed ? 0 : season.IsSingle ? 90 - 9 * i : 21_480 - 1_730 * i,
                })]),
            }));
    }

    /// <summary>
    /// Marks an answer with the season's number and the player's team. The 7 repeats the number in
    /// Tell, so change both together.
    /// </summary>
    static JsonObject Own(Season season, JsonObject answer)
    {
        (answer["season"], answer["team"]) = (7, season.Team);
        // The same object that was passed in, changed in place.
        return answer;
    }

    static JsonObject Team(int id, int members, int score) => new() { ["id"] = id, ["member_count"] = members, ["score"] = score };
}
