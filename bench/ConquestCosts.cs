namespace Skirmora.Bench;

/// <summary>
/// How much longer a physics step takes with all that there is to win on an island, while eight armies go from one thing to the next. That
/// may be a tenth as long again, with no garbage but messages.
/// </summary>
static class ConquestCosts
{
    const int Turns = 200, StepsOfTurn = 400, Soldiers = 300;

    public static void Measure()
    {
        Log.Level = LogLevel.Error;
        Offline.OpenSkirmish();
        (Balancing.Instance.RoundTimeInSeconds, Balancing.Instance.PointsNeededToWinRound) = (1_000_000, int.MaxValue);
        foreach (var army in SwarmsController.Instance!.GetAllSwarmGroups())
        {
            army.AiVision.DisableAi();
            army.GetSwarms()[0].BoidCount = Soldiers;
            army.GetSwarms()[0].SetInvincible(1_000_000);
        }
        var prizes = FindPrizes();
        var places = prizes.Select(prize => prize.Position).ToArray();
        // The first ones are still being compiled.
        PlayTurns(Turns / 10, prizes, places);
        var (without, with) = PlayTurns(Turns, prizes, places);
        Console.WriteLine($"""
            without prizes       {without.Microseconds,6:0} us {without.Bytes,6:0} bytes a step
            with {prizes.Count,3} of them     {with.Microseconds,6:0} us {with.Bytes,6:0} bytes a step, {with.Microseconds / without.Microseconds:0.00} times as long
            """);
    }

    static List<SceneObject> FindPrizes()
    {
        List<Component> found = [];
        Collect<ConquerObject>("Level_01_VolcanoIsland");
        Collect<GoldMine>("Level_01_VolcanoIsland");
        Collect<CollectableGold>("battle");
        return [.. found.Select(prize => prize.Object)];

        void Collect<T>(string root) where T : Component
        {
            List<T> some = [];
            SceneObject.Find(root)!.CollectInChildren(some);
            found.AddRange(some);
        }
    }

    /// <summary>In turn without and with them, so that both meet the same armies on the same machine.</summary>
    static (StepCost Without, StepCost With) PlayTurns(int count, List<SceneObject> prizes, Vector3[] places)
    {
        var (without, with) = (new StepCost(), new StepCost());
        for (var turn = 0; turn < count; turn++)
        {
            prizes.ForEach(prize => prize.IsActiveSelf = turn % 2 == 1);
            foreach (var (i, army) in SwarmsController.Instance!.GetAllSwarmGroups().Index())
                army.MoveToSwarmCenter(places[(turn / 2 * 5 + i) % places.Length]);
            (turn % 2 == 0 ? without : with).Play(StepsOfTurn);
        }
        return (without, with);
    }
}
