namespace Skirmora.FX;

/// <summary>Shows a brawl wherever two enemy swarms touch. Each battle has one controller.</summary>
public sealed class FightFxController : Component, IFrame
{
    /// <summary>How many seconds two swarms must have been apart before they get another effect.</summary>
    const double MinTimeBetweenFx = 0.5;

    /// <summary>How many times per second a random soldier on each side strikes, if he is near enough to the enemy.</summary>
    const float SkirmishersPerSecond = 30;

    const int InitialFxPoolSize = 8;

    /// <param name="Swarm1">The swarm with the higher id.</param>
    readonly record struct FightingSwarms(SwarmController Swarm1, SwarmController Swarm2)
    {
        public static FightingSwarms Of(SwarmController one, SwarmController other) =>
            one.GetSwarmId() > other.GetSwarmId() ? new(one, other) : new(other, one);
    }

    readonly List<FightFx> fxPool = [];
    readonly List<(FightingSwarms Pair, FightFx Fx)> fights = [];
    readonly Dictionary<FightingSwarms, double> lastSeen = [];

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
        Hear(SwarmsController.OnEnemyArmyCollision, OnEnemyArmyCollision);
        Hear(SwarmsController.OnEnemyArmySeparation, OnEnemyArmySeparation);
        Hear(SwarmController.OnClash, HandleOnClash);
        Hear(SwarmController.OnSwarmDestroyed, OnSwarmDestroyed);
        Hear(SwarmGroupController.OnSwarmDeactivate, HandleOnSwarmDeactivate);
    }

    void OnEnemyArmyCollision(SwarmController swarm1, SwarmController swarm2, Vector3 contact)
    {
        var pair = FightingSwarms.Of(swarm1, swarm2);
        if (!swarm1.IsVisible && !swarm2.IsVisible || Find(pair) >= 0
            || lastSeen.TryGetValue(pair, out var seen) && Time.Now < seen + MinTimeBetweenFx)
            return;
        var fx = fxPool.Find(fx => !fx.IsActiveSelf) ?? MakeFx();
        fx.Begin(pair.Swarm1, pair.Swarm2);
        fights.Add((pair, fx));
        lastSeen[pair] = Time.Now;
    }

    /// <summary>
    /// Shows both sides rushing at each other. Starts the effect if needed, because the master's decision may arrive before this peer sees the
    /// contact.
    /// </summary>
    void HandleOnClash(SwarmController winner, SwarmController loser)
    {
        OnEnemyArmyCollision(winner, loser, default);
        if (Find(FightingSwarms.Of(winner, loser)) is >= 0 and var fight)
            fights[fight].Fx.Clash(winner, loser);
    }

    /// <summary>Makes the effects follow the swarms.</summary>
    void IFrame.Frame()
    {
        foreach (var (pair, fx) in fights)
        {
            fx.Follow();
            if (Dice.Effects.Float() < SkirmishersPerSecond * Time.Delta)
            {
                pair.Swarm1.Troop.Skirmish(pair.Swarm2.Troop);
                pair.Swarm2.Troop.Skirmish(pair.Swarm1.Troop);
            }
            lastSeen[pair] = Time.Now;
        }
        foreach (var fx in fxPool)
            fx.Live();
    }

    void OnEnemyArmySeparation(SwarmController swarm1, SwarmController swarm2, Vector3 contact) => End(FightingSwarms.Of(swarm1, swarm2));

    void OnSwarmDestroyed(int swarmId, Vector3 position) => EndFightOf(swarmId);

    void HandleOnSwarmDeactivate(SwarmController swarm) => EndFightOf(swarm.GetSwarmId());

    /// <summary>
    /// Ends the effect of the swarm's oldest fight. The others end when the swarm leaves the battlefield, because it then no longer touches its
    /// enemies.
    /// </summary>
    void EndFightOf(int swarmId)
    {
        foreach (var (pair, _) in fights)
            if (pair.Swarm1.GetSwarmId() == swarmId || pair.Swarm2.GetSwarmId() == swarmId)
            {
                End(pair);
                return;
            }
    }

    void End(FightingSwarms pair)
    {
        if (Find(pair) is not (>= 0 and var fight))
            return;
        fights[fight].Fx.End();
        fights.RemoveAt(fight);
    }

    int Find(FightingSwarms pair)
    {
        for (var i = 0; i < fights.Count; i++)
            if (fights[i].Pair == pair)
                return i;
        return -1;
    }
}
