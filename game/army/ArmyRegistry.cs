namespace Skirmora.SwarmLogic;

/// <summary>What players make for others to fight with.</summary>
static class ArmyRegistry
{
    public static void Fill()
    {
        Multiplayer.Register(SwarmGroupTemplate.Name, SwarmGroupTemplate.Build, SwarmGroupTemplate.IsHonest);
        Multiplayer.Register(SwarmTemplate.Name, SwarmTemplate.Build, SwarmTemplate.IsHonest);
    }
}
