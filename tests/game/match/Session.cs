namespace Skirmora.Tests;

/// <summary>The part of the game that runs matches, with stand-ins for the screens and armies that a match needs.</summary>
sealed class Session : Component
{
    public const float SecondsOfCountdown = 6;

    /// <summary>Starts this part of a player's game.</summary>
    public static void Open()
    {
        PlayerTest.CutOffWeb();
        Settings.SetInt("TutorialStep", TutorialController.DoneStep);
        Settings.SetText("PlayerName", Multiplayer.Client.Nick);
        foreach (var map in (string[])[.. Enum.GetNames<NetworkController.PlayScene>(), "Empty"])
            Multiplayer.RegisterMap(map, () => [new SceneObject(map)]);
        Scenes.Lasting.Add(new SceneObject("Game")
        {
            Components =
            {
                new Balancing(), new NetworkView(NetworkView.Match), new TimeController(), new GameState(), new TutorialController(),
                new Player(), new PlayerStats(), new FriendsController(), new GameController(), new LeaderboardController(), new NetworkController(), new Session(),
            },
        });
        Player.Instance!.LoadValues(null);
        Player.Instance.LoadHeroes(null);
    }

    protected override void Activated() => Multiplayer.Client.Room.Joined += CountDown;

    protected override void Deactivated() => Multiplayer.Client.Room.Joined -= CountDown;

    void CountDown()
    {
        Cancel(Begin);
        After(SecondsOfCountdown, Begin);
    }

    void Begin()
    {
        if (!Multiplayer.Client.Room.IsJoined)
            return;
        GameController.Instance!.StartNewRound();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
    }
}
