namespace Skirmora.Bench;

/// <summary>
/// How much longer a physics step takes while eight armies use all skills, their heroes' included, whenever they can. 50% longer
/// is acceptable. Only messages may create garbage.
/// </summary>
static class SkillCosts
{
    const int Turns = 200, StepsOfTurn = 200, Soldiers = 300;

    public static void Measure()
    {
        Log.Level = LogLevel.Error;
        Offline.OpenSkirmish();
        (Balancing.Instance.RoundTimeInSeconds, Balancing.Instance.PointsNeededToWinRound) = (1_000_000, int.MaxValue);
        Skirmish.EquipAll();
        // During the first turns code is still being compiled, and pools grow.
        PlayTurns(Turns / 2);
        var (without, with) = PlayTurns(Turns);
        Console.WriteLine($"""
            without skills {without}
            with skills    {with}, {with.Microseconds / without.Microseconds:0.00} times as long
            """);
    }

    /// <summary>Alternates between turns without and with skills, so that both are measured under the same conditions.</summary>
    static (StepCost Without, StepCost With) PlayTurns(int count)
    {
        var (without, with) = (new StepCost(), new StepCost());
        for (var turn = 0; turn < count; turn++)
        {
            Offline.Refresh(Soldiers);
            if (turn % 2 == 0)
                without.Play(StepsOfTurn);
            else
                with.Play(StepsOfTurn, UseAll);
        }
        return (without, with);
    }

    static void UseAll()
    {
        var armies = SwarmsController.Instance!.GetAllSwarmGroups();
        for (var i = 0; i < armies.Count; i++)
        {
            armies[i].UseHeroSkill(armies[(i + 1) % armies.Count].GetGroupCenter());
            for (var j = 0; j < armies[i].GetActiveSkills().Count; j++)
                armies[i].GetActiveSkills()[j].UseSkill(armies[(i + 1) % armies.Count].GetGroupCenter());
        }
    }
}
