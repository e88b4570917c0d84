namespace Skirmora.SwarmLogic;

/// <summary>What players make for others to fight with.</summary>
static class ArmyRegistry
{
    public static void Fill()
    {
        Multiplayer.Register(SwarmGroupTemplate.Name, SwarmGroupTemplate.Build, SwarmGroupTemplate.IsHonest);
        Multiplayer.Register(SwarmTemplate.Name, SwarmTemplate.Build, SwarmTemplate.IsHonest);
        Multiplayer.Register(RangeAttackTargetZone.Name, ZoneTemplates.BuildArrows, RangeAttackTargetZone.IsHonest);
        Multiplayer.Register(DragonAttackTargetZone.Name, ZoneTemplates.BuildFireball, DragonAttackTargetZone.IsHonest);
        Multiplayer.Register(BombImpactZone.Name, ZoneTemplates.BuildBomb, BombImpactZone.IsHonest);
        Multiplayer.Register(PoisonCloudZone.Name, ZoneTemplates.BuildPoison, PoisonCloudZone.IsHonest);
        Multiplayer.Register(HeroRangeAttackTargetZone.Name, ZoneTemplates.BuildLightning, HeroRangeAttackTargetZone.IsHonest);
        Multiplayer.Register(TeleporterAttackTargetZone.Name, ZoneTemplates.BuildLanding, TeleporterAttackTargetZone.IsHonest);
        Multiplayer.Register(TerrorGoat.Name, ZoneTemplates.BuildGoat, TerrorGoat.IsHonest);
    }
}
