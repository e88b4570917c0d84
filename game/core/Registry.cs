namespace Skirmora;

/// <summary>Names the scenes and templates that the game is made of. Each folder names its own.</summary>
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

    /// <summary>All that a battle needs, whatever its map.</summary>
    public static void FillBattlefield()
    {
        ArmyRegistry.Fill();
        BattlefieldRegistry.Fill();
    }
}
