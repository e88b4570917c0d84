using Skirmora.SwarmLogic;

namespace Skirmora.FX;

/// <summary>Shows a brawl wherever two enemy swarms touch. There is one in each battle.</summary>
public sealed class FightFxController : Component, IFrame
{
    /// <summary>Seconds that a pair must have been apart before it gets another effect.</summary>
    const double MinTimeBetweenFx = 0.5;

    const int InitialFxPoolSize = 8;

    /// <param name="Ids">Of both swarms, the higher one first.</param>
    readonly record struct Fight((int, int) Ids, SwarmController Swarm1, SwarmController Swarm2, FightFx Fx);

    readonly List<FightFx> fxPool = [];
    readonly List<Fight> fights = [];
    readonly Dictionary<(int, int), double> lastSeen = [];

    protected override void Created()
    {
        for (var i = 0; i < InitialFxPoolSize; i++)
            MakeFx();
    }

    FightFx MakeFx()
    {
        var fx = new FightFx();
        Object.Children.Add(fx);
        fxPool.Add(fx);
        return fx;
    }

    protected override void Activated()
    {
        SwarmsController.OnEnemyArmyCollision += OnEnemyArmyCollision;
        SwarmsController.OnEnemyArmySeparation += OnEnemyArmySeparation;
        SwarmController.OnSwarmDestroyed += OnSwarmDestroyed;
    }

    protected override void Deactivated()
    {
        SwarmsController.OnEnemyArmyCollision -= OnEnemyArmyCollision;
        SwarmsController.OnEnemyArmySeparation -= OnEnemyArmySeparation;
        SwarmController.OnSwarmDestroyed -= OnSwarmDestroyed;
    }

    void OnEnemyArmyCollision(SwarmController swarm1, SwarmController swarm2, Vector3 contact)
    {
        var ids = Order(swarm1, swarm2);
        if (!swarm1.IsVisible && !swarm2.IsVisible || Find(ids) >= 0
            || lastSeen.TryGetValue(ids, out var seen) && Time.Now < seen + MinTimeBetweenFx)
            return;
        var fx = fxPool.Find(fx => !fx.IsActiveSelf) ?? MakeFx();
        fx.Begin(ids.Item1, ids.Item2, contact);
        fights.Add(new(ids, swarm1, swarm2, fx));
        lastSeen[ids] = Time.Now;
    }

    static (int, int) Order(SwarmController one, SwarmController other) =>
        (Math.Max(one.GetSwarmId(), other.GetSwarmId()), Math.Min(one.GetSwarmId(), other.GetSwarmId()));

    int Find((int, int) ids)
    {
        var i = fights.Count - 1;
        while (i >= 0 && fights[i].Ids != ids)
            i--;
        return i;
    }

    /// <summary>The brawls follow the swarms.</summary>
    void IFrame.Frame()
    {
        foreach (var fight in fights)
        {
            fight.Fx.Position = SwarmsController.GetArmyCollisionCenter(fight.Swarm1, fight.Swarm2);
            lastSeen[fight.Ids] = Time.Now;
        }
        foreach (var fx in fxPool)
            fx.RestIfOver();
    }

    void OnEnemyArmySeparation(SwarmController swarm1, SwarmController swarm2, Vector3 contact)
    {
        if (Find(Order(swarm1, swarm2)) is >= 0 and var fight)
            End(fight);
    }

    void OnSwarmDestroyed(int swarmId, Vector3 position)
    {
        for (var i = fights.Count - 1; i >= 0; i--)
            if (fights[i].Ids.Item1 == swarmId || fights[i].Ids.Item2 == swarmId)
                End(i);
    }

    void End(int fight)
    {
        fights[fight].Fx.End();
        fights.RemoveAt(fight);
    }
}
