namespace Skirmora.Environments;

/// <summary>Registers the templates of battlefield objects, and which layers can touch each other.</summary>
static class BattlefieldRegistry
{
    public static void Fill()
    {
        Templates.Register(Mercenary.Template, MapThings.BuildMercenary);
        Templates.Register(CollectableGold.Template, MapThings.BuildGold);
        Templates.Register("Grove of firs", () => MapThings.BuildGrove("fir", 4));
        Templates.Register("Grove of leaf trees", () => MapThings.BuildGrove("leaf", 3));
        Templates.Register("Rock", () => MapThings.BuildObstacle("rock/0", 2.4f));
        PowerUpController.Register();
        foreach (var effect in BattleEffects.All)
            Templates.Register(effect.PoolType.ToString(), effect.FxPrefab);

        Layers.Meet(BattleLayers.Swarm, BattleLayers.Swarm);
        Layers.Meet(BattleLayers.AiVision, BattleLayers.Swarm);
        Layers.Meet(BattleLayers.MergeSwarm, BattleLayers.MergeSwarm);
        Layers.Meet(BattleLayers.CollectSwarm, BattleLayers.Items);
        Layers.Meet(BattleLayers.Obstacle, BattleLayers.Items);
        Layers.Meet(BattleLayers.WholeSwarm, BattleLayers.Tree);
        Layers.Meet(BattleLayers.WholeSwarm, BattleLayers.AttackZone);
        Layers.Meet(BattleLayers.WholeSwarm, BattleLayers.RangeAttackTarget);
        Layers.Meet(BattleLayers.WholeSwarm, BattleLayers.ConquerArea);
        Layers.Meet(BattleLayers.WholeSwarm, BattleLayers.Gold);
        Layers.Meet(BattleLayers.AttackZone, BattleLayers.Gold);
        Layers.Meet(BattleLayers.Obstacle, BattleLayers.Gold);
        Layers.Meet(BattleLayers.AttackZone, BattleLayers.RangeAttackTarget);
    }
}
