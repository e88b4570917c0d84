namespace Skirmora.Bench;

/// <summary>
/// How much longer a physics step takes in each contest than between contests, in a whole match with all its controls, while bots compete.
/// 10% longer is acceptable.
/// </summary>
static class ContestCosts
{
    const int Turns = 200, StepsOfTurn = 200, StepsBetweenLooks = 10, Soldiers = 150;

    static LiveMissionController Contests => LiveMissionController.Instance!;

    public static void Measure()
    {
        Log.Level = LogLevel.Error;
        Rounds.Start(seed: 1);
        var tuning = Balancing.Instance;
        (tuning.RoundTimeInSeconds, tuning.PointsNeededToWinRound, tuning.LiveMissionDelayBetweenMissions) = (1_000_000, int.MaxValue, 1_000_000);
        // During the first turns code is still being compiled.
        foreach (var type in Contests.Catalogue.Select(contest => contest.LiveMissionType).ToList())
            PlayTurns(type, Turns / 20);
        foreach (var type in Contests.Catalogue.Select(contest => contest.LiveMissionType).ToList())
        {
            var (pause, contest) = PlayTurns(type, Turns);
            Console.WriteLine($"{type,-16} {contest,5:0} us a step, {contest / pause:0.00} times as long as in the pause");
        }
    }

    /// <summary>
    /// Alternates between turns with and without a contest, so that both are measured under the same conditions. Returns the microseconds of a step
    /// in the median turn of each, because other programs disturb some of the turns.
    /// </summary>
    static (double Pause, double Contest) PlayTurns(LiveMissionType type, int count)
    {
        List<double> pause = [], contest = [];
        for (var turn = 0; turn < count; turn++)
        {
            Offline.Refresh(Soldiers);
            if (turn % 2 == 1)
                Contests.TriggerLiveMission(type);
            var cost = new StepCost();
            // Somebody may win the contest before its time is up.
            for (var steps = 0; steps < StepsOfTurn && Contests.CurrentLiveMission != null == (turn % 2 == 1); steps += StepsBetweenLooks)
                cost.Play(StepsBetweenLooks);
            (turn % 2 == 1 ? contest : pause).Add(cost.Microseconds);
            Contests.TriggerLiveMission(LiveMissionType.None);
        }
        return (pause.Order().ElementAt(pause.Count / 2), contest.Order().ElementAt(contest.Count / 2));
    }
}
