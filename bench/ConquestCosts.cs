namespace Skirmora.Bench;

/// <summary>
/// How much longer a physics step takes with everything that can be won on an island, while eight armies go from one prize to the next, use
/// power-ups and drink potions. 10% longer is acceptable. Only messages may create garbage.
/// </summary>
static class ConquestCosts
{
    const int Turns = 100, StepsOfTurn = 400, StepsBetweenUses = 20, Soldiers = 300;

    /// <summary>Seconds after which all shrines have risen, and everything that armies have used has worn off.</summary>
    const int Pause = 35;

    public static void Measure()
    {
        Log.Level = LogLevel.Error;
        Offline.OpenSkirmish();
        (Balancing.Instance.RoundTimeInSeconds, Balancing.Instance.PointsNeededToWinRound) = (1_000_000, int.MaxValue);
        LiveMissionController.Instance!.StopLiveMission();
        SwarmsController.Instance!.GetAllSwarmGroups().ForEach(static army => army.AiVision.DisableAi());
        Rest();
        var prizes = FindPrizes();
        var places = prizes.Select(prize => prize.Position).ToArray();
        // During the first turns code is still being compiled, and pools grow.
        PlayTurns(Turns / 2, prizes, places);
        var (without, with) = PlayTurns(Turns, prizes, places);
        Console.WriteLine($"""
            without prizes {without}
            with {prizes.Count} of them {with}, {with.Microseconds / without.Microseconds:0.00} times as long
            """);
    }

    /// <summary>Lets time pass until everything can be won again and no effect is active, then gives all armies their original size.</summary>
    static void Rest()
    {
        for (var step = 0; step < Pause / Time.Step; step++)
        {
            Protect();
            App.Frame();
        }
        SwarmsController.Instance!.GetAllSwarmGroups().ForEach(static army => army.GetSwarms()[0].BoidCount = Soldiers);
    }

    /// <summary>Keeps armies from being beaten, even by one that uses a power star.</summary>
    static void Protect()
    {
        foreach (var army in SwarmsController.Instance!.GetAllSwarmGroups())
        {
            var swarm = army.GetSwarms()[0];
            swarm.BoidCount = Math.Max(swarm.BoidCount, Soldiers);
            if (swarm.CurrentSubSwarmState == SwarmController.SubSwarmState.Normal)
                swarm.SetInvincible(1_000_000);
        }
    }

    /// <summary>Makes one army after the other use a power-up and drink a potion.</summary>
    static Action UseInTurn()
    {
        var (armies, step) = (SwarmsController.Instance!.GetAllSwarmGroups(), 0);
        return () =>
        {
            Protect();
            if (step++ % StepsBetweenUses != 0)
                return;
            var use = step / StepsBetweenUses;
            var army = armies[use % armies.Count];
            army.CurrentPowerUpManager.SetNewPowerUp(PowerUpKind.All[use % PowerUpKind.All.Length].Type, PowerUp.PowerUpType.None, number: 1);
            army.SendUsePowerUp();
            army.RequestAddPotionBuff(105 + use % 5);
        };
    }

    static List<SceneObject> FindPrizes()
    {
        List<Component> found = [];
        Collect<ConquerObject>("Level_01_VolcanoIsland");
        Collect<GoldMine>("Level_01_VolcanoIsland");
        Collect<CollectableGold>("battle");
        found.AddRange(BattlefieldInfo.Instance!.PowerUps);
        return [.. found.Select(prize => prize.Object)];

        void Collect<T>(string root) where T : Component
        {
            List<T> some = [];
            SceneObject.Find(root)!.CollectInChildren(some);
            found.AddRange(some);
        }
    }

    /// <summary>Alternates between turns without and with prizes, so that both are measured under the same conditions.</summary>
    static (StepCost Without, StepCost With) PlayTurns(int count, List<SceneObject> prizes, Vector3[] places)
    {
        var (without, with, use) = (new StepCost(), new StepCost(), UseInTurn());
        for (var turn = 0; turn < count; turn++)
        {
            prizes.ForEach(prize => prize.IsActiveSelf = turn % 2 == 1);
            foreach (var (i, army) in SwarmsController.Instance!.GetAllSwarmGroups().Index())
                army.MoveToSwarmCenter(places[(turn / 2 * 5 + i) % places.Length]);
            if (turn % 2 == 0)
                without.Play(StepsOfTurn);
            else
                with.Play(StepsOfTurn, use);
            Rest();
        }
        return (without, with);
    }
}
