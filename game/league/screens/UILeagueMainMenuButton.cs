namespace Skirmora.UI;

/// <summary>The button on the main screen that opens the league, with a line about its current state.</summary>
sealed class UILeagueMainMenuButton : Widget
{
    readonly Caption state = new("", 25) { Stretch = Vector2.One, Size = new(-20, -6), Color = Tone.Gold };

    /// <summary>The badge that tells the player that they can join their team now.</summary>
    readonly UIButtonIndicator call = new();

    protected override Element Compose()
    {
        var button = new RoundButton("blue", Signs.League) { Anchor = Spot.Top, Size = new(116, 116), OnClick = () => MainUIController.Instance?.OpenLeague() };
        button.Children.Add(call);
        return new("league")
        {
            Size = new(170, 160),
            Children =
            {
                button,
                new Caption("", 30) { Anchor = Spot.Bottom, Size = new(168, 42) }.Says("League.Title"),
                new Image("panel/night") { Anchor = Spot.Bottom, Pivot = Spot.Top, Place = new(0, 4), Size = new(190, 42), Children = { state } },
            },
        };
    }

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, Show);
        Hear(ServerCommunicationController.OnServerReached, Show);
        Hear(LeagueController.OnLeagueTeamsUpdated, Show);
        Hear(LeagueController.OnLeagueTopPlayersUpdated, Show);
        Hear(Texts.OnLanguageChanged, Show);
        Show();
    }

    void Show()
    {
        state.Text = Tell();
        var calls = IsPlaceReady ? 1 : 0;
        if (call.Count != calls)
            call.SetIndicator(calls, increase: false);
    }

    /// <summary>Whether the player can join their team now. It may have filled up since they applied.</summary>
    static bool IsPlaceReady => LeagueController.IsAvailable && LeagueController.GetCurrentLeagueState() == Phase.Joining && LeagueController.CanPlayerJoinTeam()
        && Balancing.Instance.GetLeagueTeamById(LeagueController.LeagueJoinRequestedTeamId) is { IsFull: false };

    static string Tell()
    {
        if (!LeagueController.IsAvailable)
            return LeagueController.IsAwaited ? "…" : Texts.Get("League.Button.Offline");
        var phase = LeagueController.GetCurrentLeagueState();
        return phase switch
        {
            Phase.Joining when IsPlaceReady => Texts.Get("League.Button.Ready"),
            Phase.Joining when LeagueController.LeagueJoinProcessStarted && !LeagueController.CanPlayerJoinTeam() =>
                Texts.Get("League.Button.Checking", LeagueTexts.TimeLeft(LeagueController.GetTimeLeftOfApplication())),
            Phase.Joining or Phase.Prewarm => Texts.Get($"League.Button.{phase}", LeagueTexts.TimeLeft(LeagueController.GetTimeLeftInLeaguePhase(phase))),
            Phase.Playing when LeagueController.GetOwnRank() is > 0 and var rank => Texts.Get("League.Button.Playing", rank),
            Phase.Playing => Texts.Get("League.Button.RunningWithoutTeam"),
            _ => Texts.Get($"League.Button.{phase}"),
        };
    }
}
