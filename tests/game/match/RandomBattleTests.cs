namespace Skirmora.Tests;

/// <summary>Players press random buttons. Their armies must obey, and their screens must show what really happens.</summary>
/// <remarks>
/// For a hundred battles, alternately with one and three players, on various islands, with various heroes, cards and potions:
/// BATTLES=100 dotnet test --project tests/game -c Release --filter-class "*RandomBattleTests". SEED selects the first battle, SECONDS sets their length.
/// </remarks>
public sealed class RandomBattleTests
{
    [Fact]
    public void WhateverPlayersPressArmiesObeyAndScreensSayWhatIs()
    {
        var faults = Enumerable.Range(ByHand.Read("SEED", 1), ByHand.Read("BATTLES", 3)).AsParallel().SelectMany(Play).ToArray();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    static IReadOnlyList<string> Play(int seed)
    {
        using var battle = new RandomBattle(seed, count: seed % 2 == 0 ? 3 : 1);
        return battle.Play(ByHand.Read("SECONDS", 90));
    }
}
