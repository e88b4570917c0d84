namespace Skirmora.Tests;

/// <summary>Plays whole rounds with three players who lose their connection, join late or leave, and checks that they all see the same battle.</summary>
/// <remarks>
/// For a hundred rounds: ROUNDS=100 dotnet test --project tests/game -c Release --filter-class "*OneBattleTests". SEED selects the first round.
/// WILD=1 plays sessions of several rounds instead, with many more broken connections.
/// </remarks>
public sealed class OneBattleTests
{
    /// <summary>Seeds for single rounds in which connections dropped just when something was won, used or handed over.</summary>
    static readonly int[] Usual = [425, 618, 876];

    /// <summary>
    /// Seeds for sessions of several rounds in which players joined while the master was cut off, and several connections dropped at once.
    /// </summary>
    static readonly int[] Wild = [1, 62003];

    const int RoundsOfEvening = 2;

    [Fact]
    public void WhoeverHearsTheOthersBelievesWhatTheyBelieve()
    {
        var faults = Choose().AsParallel().SelectMany(static chosen => Play(chosen.Seed, chosen.IsWild)).ToArray();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    static IEnumerable<(int Seed, bool IsWild)> Choose() => ByHand.Read("ROUNDS", 0) is > 0 and var count
        ? Enumerable.Range(ByHand.Read("SEED", 1), count).Select(static seed => (seed, ByHand.Read("WILD", 0) > 0))
        : [.. Usual.Select(static seed => (seed, false)), .. Wild.Select(static seed => (seed, true))];

    static IReadOnlyList<string> Play(int seed, bool isWild)
    {
        using var round = new SharedRound(seed, isWild);
        return round.Play(isWild ? RoundsOfEvening : 1);
    }
}
