namespace Skirmora;

/// <summary>Names the scenes and templates that the game is made of, and the layers that touch.</summary>
public static class Registry
{
    public static void Fill()
    {
        Scenes.Register(Opening.Name, Opening.Build);
        Scenes.Register(Skirmish.Name, Skirmish.Build);
        Scenes.Register(NetworkController.EmptyScene, Opening.Build);
        foreach (var (_, scene, tag, make) in Screens.All)
            Scenes.Register(scene, () => ScreenScene.Build(tag, make()));
        Scenes.Register("FeedbackPanels_Scene", () => [new UIFeedbackController()]);
        Scenes.Register("GameUI_Scene", GuiGame.BuildScene);
        foreach (var map in MapPlan.Names)
            Multiplayer.RegisterMap(map, () => Battlefield.Build(map));
        Templates.Register("Forge panel", ForgePanel.Build);
        ScreenGallery.Fill();
        BattleGallery.Fill();
        FillBattlefield();
    }

    /// <summary>All that a battle needs, whatever its map.</summary>
    public static void FillBattlefield()
    {
        Multiplayer.Register(SwarmGroupTemplate.Name, SwarmGroupTemplate.Build, SwarmGroupTemplate.IsHonest);
        Multiplayer.Register(SwarmTemplate.Name, SwarmTemplate.Build, SwarmTemplate.IsHonest);
        Templates.Register(Mercenary.Template, MapThings.BuildMercenary);
        Templates.Register("Grove of firs", () => MapThings.BuildGrove("fir", 4));
        Templates.Register("Grove of leaf trees", () => MapThings.BuildGrove("leaf", 3));
        Templates.Register("Rock", () => MapThings.BuildObstacle("rock/0", 2.4f));
        foreach (var effect in BattleEffects.All)
            Templates.Register(effect.PoolType.ToString(), effect.FxPrefab);

        Layers.Meet(BattleLayers.Swarm, BattleLayers.Swarm);
        Layers.Meet(BattleLayers.AiVision, BattleLayers.Swarm);
        Layers.Meet(BattleLayers.MergeSwarm, BattleLayers.MergeSwarm);
        Layers.Meet(BattleLayers.CollectSwarm, BattleLayers.Items);
        Layers.Meet(BattleLayers.Obstacle, BattleLayers.Items);
        Layers.Meet(BattleLayers.WholeSwarm, BattleLayers.Tree);
    }
}
