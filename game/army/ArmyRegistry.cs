namespace Skirmora.SwarmLogic;

/// <summary>What players make for others to fight with.</summary>
static class ArmyRegistry
{
    /// <summary>More than any room has places.</summary>
    const int MaxBots = 16;

    /// <summary>Of one army.</summary>
    const int Swarms = 1 + UnitCreator.SpareSwarms;

    public static void Fill()
    {
        Multiplayer.Register(SwarmGroupTemplate.Name, SwarmGroupTemplate.Build, ofPlayer: 1, ofRoom: MaxBots, SwarmGroupTemplate.IsHonest);
        Multiplayer.Register(SwarmTemplate.Name, SwarmTemplate.Build, ofPlayer: Swarms, ofRoom: Swarms * MaxBots, SwarmTemplate.IsHonest);
    }
}
