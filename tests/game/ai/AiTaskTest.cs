namespace Skirmora.Tests;

/// <summary>Runs tasks of behaviour trees for an army that stands on an empty field.</summary>
public abstract class AiTaskTest : BattleTest
{
    /// <summary>Runs a task once for a swarm's army.</summary>
    protected static Outcome Run(SwarmController swarm, AiTask task)
    {
        task.SetUp(new(new(swarm.ParentGroup!, swarm.ParentGroup!.AiVision), _ => task));
        return task.Tick();
    }
}
