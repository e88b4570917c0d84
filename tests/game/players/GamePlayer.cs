using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using Skirmora.Rooms.Tests;

namespace Skirmora.Tests;

/// <summary>One player of a test, who has a whole copy of the game.</summary>
public sealed class GamePlayer
{
    // A copy of the game takes time to load, so tests reuse the copies of earlier tests. Tests listen through a component of the game, which ends
    // with it: NetworkController.Instance!.Hear(…). A listener added to the signal itself would stay for the tests that follow.
    static readonly ConcurrentBag<GameCopy> Spare = [];

    readonly GameCopy game;
    readonly Action live, awaitWeb;

    internal GamePlayer(RoomService service, string name, double delay, float frame)
    {
        game = Spare.TryTake(out var spare) ? spare : new GameCopy();
        live = game.Bring(() => App.Frame(frame));
        awaitWeb = game.Bring(() => Web.Await(TimeSpan.FromSeconds(10)));
        Cable = new Cable(service, $"id of {name}");
        Do(() =>
        {
            App.Restart();
            // An earlier test may have changed the log level, or played as a developer.
            (Log.Level, DebugController.IsDebugBuild) = (LogLevel.Info, false);
            Scenes.Lasting.Add(new SceneObject("Multiplayer") { Components = { new Multiplayer($"id of {name}") } });
            var client = Multiplayer.Client;
            client.Nick = name;
            client.Trouble.Delay = delay;
        });
    }

    /// <summary>The connection to the service.</summary>
    public Cable Cable { get; }

    /// <summary>Whether the machine is off, and runs no more frames.</summary>
    public bool IsOff { get; internal set; }

    /// <summary>This player's room client.</summary>
    public RoomClient Client => Ask(() => Multiplayer.Client);

    /// <summary>Runs an action inside this player's game. It can use the test's local variables if they hold plain values.</summary>
    public void Do(Action order) => game.Bring(order)();

    /// <summary>Asks this player's game for a plain value.</summary>
    public T Ask<T>(Func<T> question) => game.Bring(question)();

    /// <summary>Gives the player these friends.</summary>
    /// <param name="ids">Their ids in the room service.</param>
    public void Befriend(params string[] ids) => Do(() =>
    {
        Settings.SetText("Friends", Json.Write(new JsonArray([.. ids.Select(id => new JsonObject { ["playerId"] = id })])));
        GameState.Instance!.UserIdFromServer = "1000";
        FriendsController.Instance!.LoadValues();
    });

    /// <summary>Switches the machine off without warning.</summary>
    public void Die() => (IsOff, Cable.IsCut) = (true, true);

    internal void Frame() => live();

    /// <summary>Waits until the web has answered all of this player's requests.</summary>
    internal void AwaitWeb() => awaitWeb();

    internal void End()
    {
        Do(App.Restart);
        Spare.Add(game);
    }
}
