namespace Skirmora.Tests;

/// <summary>Several players, each with the whole game, including screens and armies.</summary>
public abstract class WholeGameTest : IDisposable
{
    protected readonly Battle battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>Starts a player's program, up to the main screen.</summary>
    /// <param name="server">The server on which the player meets others; null for a service in this process.</param>
    protected GamePlayer Start(string name, Uri? server = null)
    {
        var player = battle.Start(name, server);
        Assert.Equal(GameScreen.MainScreen, Screen(player));
        return player;
    }

    protected static GameScreen Screen(GamePlayer player) => (GameScreen)player.Ask(() => (int)MainUIController.Instance!.CurrentGameScreen);

    protected void PressBattle(GamePlayer player)
    {
        player.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        battle.Until(() => player.Ask(() => GameController.Instance!.CurrentMatch == GameController.MatchState.Running));
        Assert.Equal(GameScreen.Battle, Screen(player));
    }

    protected static string Table(GamePlayer player) => player.Ask(() => string.Join(", ",
        from row in LeaderboardController.Instance!.GetCurrentLeaderboard()
        orderby row.Value.Score descending, row.Key.Nick
        select $"{row.Key.Nick} {row.Value.Score}"));

    /// <summary>Chases the nearest enemy, and respawns after a defeat.</summary>
    protected static void Fight()
    {
        if (GUIController.Instance!.IsKillScreenActive)
            GUIController.Instance.StartRespawn();
        if (SwarmGroupController.Instance is not { } army || !army.IsAlive())
            return;
        var enemies = SwarmsController.Instance!.GetAllSwarmGroups().Where(other => other != army && other.IsAlive());
        if (enemies.MinBy(other => System.Numerics.Vector3.Distance(other.GetGroupCenter(), army.GetGroupCenter())) is { } nearest)
            army.MoveToPoint(nearest.GetGroupCenter());
    }

    protected void FightOn(double seconds, params GamePlayer[] players)
    {
        for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(0.5))
            foreach (var player in players)
                player.Do(Fight);
    }

    /// <summary>Waits for the screen after a match, and takes the player from there to the main screen.</summary>
    protected void SeeResult(GamePlayer player)
    {
        battle.Until(() => Screen(player) == GameScreen.TreasureChamber);
        battle.Wait(1);
        player.Do(() => MainUIController.Instance!.OpenScreen(GameScreen.MainScreen));
        battle.Wait(1);
        Assert.Equal(GameScreen.MainScreen, Screen(player));
        Assert.False(player.Client.Room.IsJoined);
    }

    protected static string? Winner(GamePlayer player) => player.Ask(() => GameController.Instance!.PlayerOfTheMatch?.Nick);

    /// <summary>Starts a battle of two players, and makes the hostile player Loki its master.</summary>
    private protected (GamePlayer Anna, GamePlayer Bo, Loki Loki) ServeLoki()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        PressBattle(anna);
        PressBattle(bo);
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(() => NetworkController.Version));
        battle.Wait(0.5);
        anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);
        for (var end = battle.Now + 1; battle.Now < end; battle.Wait(Time.Step))
            loki.Live();
        Assert.True(loki.Room.IsMaster);
        return (anna, bo, loki);
    }
}
