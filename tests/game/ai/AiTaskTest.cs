namespace Skirmora.Tests;

/// <summary>Runs tasks of behaviour trees for an army that stands on the empty field.</summary>
public abstract class AiTaskTest : BattleTest
{
    /// <summary>Lets a swarm's army do a task once.</summary>
    protected static Outcome Run(SwarmController swarm, AiTask task)
    {
        task.SetUp(new(new(swarm.ParentGroup!, swarm.ParentGroup!.AiVision), _ => task));
        return task.Tick();
    }
}
