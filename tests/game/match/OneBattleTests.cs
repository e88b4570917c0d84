namespace Skirmora.Tests;

/// <summary>Whole rounds of three players whose lines break, who come late or leave: it is one battle for all.</summary>
/// <remarks>
/// By hand a hundred rounds: ROUNDS=100 dotnet test --project tests/game -c Release --filter-class "*OneBattleTests". SEED is that of the first one.
/// </remarks>
public sealed class OneBattleTests
{
    /// <summary>Rounds in which lines broke just when something was won, used or handed over.</summary>
    static readonly int[] Usual = [425, 618, 876];

    [Fact]
    public void WhoeverHearsTheOthersBelievesWhatTheyBelieve()
    {
        var rounds = ByHand.Read("ROUNDS", 0) is > 0 and var count ? Enumerable.Range(ByHand.Read("SEED", 1), count) : Usual;
        var faults = rounds.AsParallel().SelectMany(Play).ToArray();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    static IReadOnlyList<string> Play(int seed)
    {
        using var round = new SharedRound(seed);
        return round.Play();
    }
}
