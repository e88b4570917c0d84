namespace Skirmora.Tests;

/// <summary>Three friends on ordinary connections play several rounds without inviting each other. They must meet in the same room each time.</summary>
/// <remarks>
/// For thirty rounds: ROUNDS=30 dotnet test --project tests/game -c Release --filter-class "*EveningTests". SEED changes the delays and interruptions.
/// </remarks>
public sealed class EveningTests : WholeGameTest
{
    /// <summary>Everybody presses the battle button within this many seconds.</summary>
    const double Dawdling = 8;

    const double LongestDelay = 40, LongestRound = 900;

    readonly Random random = new(ByHand.Read("SEED", 1));
    readonly List<Fighter> fighters = [];

    [Fact]
    public void TheyMeetAgainAfterEachRound()
    {
        foreach (var name in (string[])["ANNA", "BO", "CLEO"])
            fighters.Add(Enlist(name));
        for (var round = 1; round <= ByHand.Read("ROUNDS", 2); round++)
        {
            foreach (var fighter in fighters)
                fighter.SetsOutAt = battle.Now + Between(0, Dawdling);
            Live(LongestDelay, fighter => !fighter.IsFighting);
            var rooms = fighters.Select(fighter => fighter.Client.Room.Name).ToArray();
            Assert.True(rooms.Distinct().Count() == 1, $"Round {round}: {string.Join(", ", rooms)}");
            Live(LongestRound, fighter => fighter.IsFighting);
            TestContext.Current.SendDiagnosticMessage($"Round {round} is over.");
            Live(10, _ => true);
            fighters.ForEach(fighter => fighter.OpenMenu());
            Live(2, _ => true);
        }
    }

    double Between(double least, double most) => least + random.NextDouble() * (most - least);

    Fighter Enlist(string name)
    {
        battle.Delay = Between(0.03, 0.15);
        var player = battle.Start(name, isOnIslands: true, level: 12);
        var own = random.Next(1000);
        player.Do(() => Warrior.Prepare(own));
        return new(name, player);
    }

    /// <summary>Keeps everybody playing as long as the condition is true for any of them, but at most for the longest time.</summary>
    void Live(double longest, Predicate<Fighter> goesOn)
    {
        for (var end = battle.Now + longest; battle.Now < end && fighters.Exists(goesOn); battle.Wait(0.5))
            fighters.ForEach(Act);
    }

    void Act(Fighter fighter)
    {
        if (battle.Now > fighter.SetsOutAt)
        {
            fighter.SetsOutAt = double.PositiveInfinity;
            fighter.SetOut();
        }
        if (!fighter.IsSilent && random.Next(150) == 0)
            (fighter.IsSilent, fighter.HearsAgainAt) = (true, battle.Now + Between(0.5, 3));
        else if (fighter.IsSilent && battle.Now > fighter.HearsAgainAt)
            fighter.IsSilent = false;
        fighter.Act();
    }
}
