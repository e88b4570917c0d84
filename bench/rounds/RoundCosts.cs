namespace Skirmora.Bench;

/// <summary>What a step costs over whole rounds, with all controls and everything that happens only rarely, such as deaths and contests.</summary>
/// <remarks>
/// Only the later rounds are typical: in the first ones, pools still grow, texts appear for the first time, and code that isn't optimized yet boxes
/// numbers.
/// </remarks>
static class RoundCosts
{
    const int StepsBetweenLooks = 20;

    public static void Measure(int rounds)
    {
        Log.Level = LogLevel.Error;
        for (var seed = 1; seed <= rounds; seed++)
        {
            Rounds.Start(seed);
            var cost = new StepCost();
            while (GameController.Instance!.CurrentMatch == GameController.MatchState.Running)
                cost.Play(StepsBetweenLooks);
            Console.WriteLine(cost);
        }
    }
}
