using PointIncreaseSource = Skirmora.LeaderboardController.PointIncreaseSource;

namespace Skirmora.Tests;

/// <summary>Several players, each with only the part of the game that runs matches: no screens, and no armies.</summary>
public abstract class MatchTest : IDisposable
{
    protected readonly Battle battle = new();

    public void Dispose() => battle.Dispose();

    protected GamePlayer Start(string name)
    {
        var player = battle.Add(name, Session.Open);
        battle.Wait(0.5);
        player.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        StartBattle(player);
        return player;
    }

    protected void StartBattle(GamePlayer player)
    {
        player.Do(() => NetworkController.Instance!.StartBattle());
        battle.Until(() => Plays(player));
    }

    protected static bool Plays(GamePlayer player) => player.Ask(() => GameController.Instance!.CurrentMatch == GameController.MatchState.Running);

    /// <summary>Gives points to a player's army, in every player's game.</summary>
    protected void Score(GamePlayer player, int points)
    {
        var name = player.Client.Nick;
        battle.DoAll(() => Count(name, 10 * points, kill: 0, death: 0));
    }

    /// <summary>Counts one player's army as destroyed by another's, in every player's game.</summary>
    protected void Kill(string killer, string victim) => battle.DoAll(() =>
    {
        Count(killer, 1000, kill: 1, death: 0);
        Count(victim, 0, kill: 0, death: 1);
    });

    protected static void Count(string name, int score, int kill, int death)
    {
        if (Multiplayer.Client.Room.Players.LastOrDefault(player => player.Nick == name) is { } player)
            LeaderboardController.Instance!.AddScoreToPlayer(
                player.Actor, player.UserId, score, kill, death, 0, PointIncreaseSource.MeleeAttack);
    }

    protected void ScoreBot(string name, int points) => battle.DoAll(() =>
        LeaderboardController.Instance!.AddScoreToBot(1_010_001, name, 10 * points, 0, 0, 0, PointIncreaseSource.Mercenary));

    /// <summary>The players in order of their points, each with score, kills and deaths.</summary>
    protected static string Table(GamePlayer player) => player.Ask(() => string.Join(", ",
        from row in LeaderboardController.Instance!.GetCurrentLeaderboard()
        orderby row.Value.Score descending
        select $"{row.Key.Nick} {row.Value.Score}/{row.Value.Kills}/{row.Value.Deaths}"));

    protected static string? Winner(GamePlayer player) => player.Ask(() => GameController.Instance!.PlayerOfTheMatch?.Nick);

    protected static bool IsMaster(GamePlayer player) => player.Client.Room.IsMaster;
}
