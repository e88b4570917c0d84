namespace Skirmora.Tests;

/// <summary>A battle in which all players press whatever their screens offer. The seed decides everything, including the island.</summary>
public sealed class RandomBattle(int seed, int count) : IDisposable
{
    const double Frame = 0.25;

    /// <summary>For how many seconds players may see different things: messages take a moment to arrive, and so do their consequences.</summary>
    const double Patience = 6;

    static readonly string[] Names = ["ANNA", "BO", "CLEO"];

    readonly Battle battle = new() { Delay = 0.1 };
    readonly Agreement agreement = new();
    readonly List<string> faults = [];

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// Plays for this many seconds. Returns one line per problem. If only one player has it, the line also says what that player did just before.
    /// </summary>
    public IReadOnlyList<string> Play(double seconds)
    {
        var players = Names.Take(count).ToDictionary(name => name, Start);
        for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Frame))
        {
            foreach (var (name, player) in players)
            {
                player.Do(Fidget.Act);
                foreach (var fault in player.Ask(Critic.Complain))
                    faults.Add($"seed {seed}, {player.Ask(static () => Time.Now):0.0} s: {name} {fault} ({player.Ask(static () => string.Join(", ", Fidget.Story))})");
            }
            Compare(players);
        }
        return faults;
    }

    GamePlayer Start(string name)
    {
        var player = battle.Start(name, isOnIslands: true, level: 12);
        var own = 10 * seed + Array.IndexOf(Names, name);
        player.Do(() =>
        {
            Fidget.Prepare(own);
            Critic.Begin();
        });
        return player;
    }

    /// <summary>Players in the same battle must see the same.</summary>
    void Compare(Dictionary<string, GamePlayer> players)
    {
        var fighters = players.Where(static player => player.Value.Ask(static () => GameController.Instance!.CurrentMatch == GameController.MatchState.Running)).ToArray();
        if (fighters.Select(static fighter => fighter.Value.Client.Room.Name).Distinct().Count() != 1)
            return;
        var views = fighters.ToDictionary(static fighter => fighter.Key, static fighter => fighter.Value.Ask(Witness.See));
        faults.AddRange(agreement.FindDifferences(battle.Now, Patience, views).Select(difference => $"seed {seed}, {battle.Now:0} s: {difference}"));
    }
}
