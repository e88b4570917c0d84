namespace Skirmora.Tests;

/// <summary>Whole rounds of three players whose lines break, who come late or leave: it is one battle for all.</summary>
/// <remarks>
/// By hand a hundred rounds: ROUNDS=100 dotnet test --project tests/game -c Release --filter-class "*OneBattleTests". SEED is that of the first one.
/// </remarks>
public sealed class OneBattleTests
{
    [Fact]
    public void WhoeverHearsTheOthersBelievesWhatTheyBelieve()
    {
        var faults = Enumerable.Range(ByHand.Read("SEED", 1), ByHand.Read("ROUNDS", 1)).AsParallel().SelectMany(Play).ToArray();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    static IReadOnlyList<string> Play(int seed)
    {
        using var round = new SharedRound(seed);
        return round.Play();
    }
}
