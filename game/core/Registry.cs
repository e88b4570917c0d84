namespace Skirmora;

/// <summary>Registers the scenes and templates of the game. Each folder has a registry of its own.</summary>
public static class Registry
{
    public static void Fill()
    {
        Multiplayer.ForgetNames();
        UiRegistry.Fill();
        GalleryRegistry.Fill();
        foreach (var map in MapPlan.Names)
            Multiplayer.RegisterMap(map, () => Battlefield.Build(map));
        FillBattlefield();
    }

    /// <summary>Registers everything that a battle needs on any map.</summary>
    public static void FillBattlefield()
    {
        ArmyRegistry.Fill();
        BattlefieldRegistry.Fill();
    }
}
