using SubSwarmState = Skirmora.SwarmLogic.SwarmController.SubSwarmState;

namespace Skirmora.SwarmLogic;

/// <summary>The wave that runs out from a swarm that splits: for a moment the master notes whom it meets, and then they are slowed down.</summary>
public sealed class SwarmSplitShockWaveCollider : Component, IStep
{
    const float Duration = 0.5f;

    /// <summary>Beyond the swarm's own edge, to all sides.</summary>
    const float Width = 1;

    readonly List<int> swarmsToStun = [];
    SwarmController swarm = null!;
    double end;
    int reachAhead;

    protected override void Created() => swarm = Object.Get<SwarmController>()!;

    protected override void Activated()
    {
        end = 0;
        Hear(SwarmController.OnSwarmSplit, HandleOnSwarmSplit);
    }

    void HandleOnSwarmSplit(SwarmController swarmController, int shockWaveScale)
    {
        if (swarmController != swarm || !Multiplayer.Client.Room.IsMaster)
            return;
        swarmsToStun.Clear();
        (end, reachAhead) = (Time.Now + Duration, shockWaveScale);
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
            if (!enemies[i].IsGoldenGoat && enemies[i].CurrentSubSwarmState != SubSwarmState.Invincible
                && !swarmsToStun.Contains(enemies[i].GetSwarmId()) && Reaches(enemies[i]))
                swarmsToStun.Add(enemies[i].GetSwarmId());
    }

    bool Reaches(SwarmController enemy)
    {
        var way = enemy.GetSwarmPosition() - swarm.GetSwarmPosition();
        var isAhead = Vector3.Dot(way, swarm.GetSwarmDirection()) > 0;
        var reach = swarm.GetRadius() + enemy.GetRadius() + (isAhead ? Math.Max(Width, reachAhead) : Width);
        return way.LengthSquared() <= reach * reach;
    }
}
