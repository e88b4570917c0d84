namespace Skirmora.Tests;

/// <summary>Friends who set out at about the same time must fight together, whatever each of them presses.</summary>
/// <remarks>
/// For a hundred rounds: ROUNDS=100 dotnet test --project tests/game -c Release --filter-class "*OutingTests". SEED selects the first one.
/// </remarks>
public sealed class OutingTests
{
    [Fact]
    public void FriendsWhoSetOutAtTheSameTimeFightTogether()
    {
        var faults = Enumerable.Range(ByHand.Read("SEED", 1), ByHand.Read("ROUNDS", 4)).AsParallel().SelectMany(Play).ToArray();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    static IReadOnlyList<string> Play(int seed)
    {
        using var outing = new Outing(seed);
        return outing.Play();
    }
}
