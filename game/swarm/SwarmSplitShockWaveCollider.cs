namespace Skirmora.SwarmLogic;

/// <summary>The shock wave of a splitting swarm. The master collects the enemies that the wave reaches, and then slows them down.</summary>
public sealed class SwarmSplitShockWaveCollider : Component, IStep
{
    const float Duration = 0.5f;

    /// <summary>How far the wave reaches behind the swarm, in units from its edge.</summary>
    const float ReachBehind = 1;

    readonly List<int> swarmsToStun = [];
    SwarmController swarm = null!;
    double end;
    int reachAhead;

    /// <summary>How many seconds the news of the split has taken to arrive here.</summary>
    double newsAge;

    protected override void Created()
    {
        swarm = Object.Get<SwarmController>()!;
        HearWhenOn(SwarmController.OnSwarmSplit, HandleOnSwarmSplit);
    }

    protected override void Activated() => end = 0;

    void HandleOnSwarmSplit(SwarmController swarmController, int shockWaveScale)
    {
        if (swarmController != swarm || !Multiplayer.Client.Room.IsMaster)
            return;
        swarmsToStun.Clear();
        (end, reachAhead, newsAge) = (Time.Now + Duration, shockWaveScale, Multiplayer.Client.Room.NewsAge);
    }

    void IStep.Step()
    {
        if (end == 0 || SwarmsController.Instance is not { } battle)
            return;
        var armies = battle.GetAllSwarmGroups();
        for (var i = 0; i < armies.Count; i++)
            if (armies[i] != swarm.ParentGroup)
                Meet(armies[i].GetSwarms());
        if (Time.Now < end)
            return;
        end = 0;
        if (swarmsToStun.Count > 0)
            swarm.ParentGroup?.SendSwarmsToStun([.. swarmsToStun]);
    }

    void Meet(List<SwarmController> enemies)
    {
        for (var i = 0; i < enemies.Count; i++)
            if (!enemies[i].IsGoldenGoat && enemies[i].IsVulnerable
                && !swarmsToStun.Contains(enemies[i].GetSwarmId()) && Reaches(enemies[i]))
                swarmsToStun.Add(enemies[i].GetSwarmId());
    }

    bool Reaches(SwarmController enemy)
    {
        var (shift, radius) = AreaOf(swarm.GetRadius(), reachAhead);
        var middle = swarm.GetSwarmPosition() + swarm.GetSwarmDirection() * shift;
        return Helpers.In2dCircle(enemy.SeenBefore(newsAge).Place, middle, radius + enemy.GetRadius());
    }

    /// <summary>The radius of the wave, and how far its centre is ahead of the swarm's.</summary>
    public static (float Shift, float Radius) AreaOf(float swarmRadius, float reachAhead) =>
        ((reachAhead - ReachBehind) / 2, swarmRadius + (reachAhead + ReachBehind) / 2);
}
