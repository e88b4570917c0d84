namespace Skirmora.SwarmLogic;

/// <summary>Registers the shared objects of a battle: armies, swarms and attacks.</summary>
static class ArmyRegistry
{
    /// <summary>The limits for bots' objects are calculated for this many bots. No room has that many seats.</summary>
    const int MaxBots = 16;

    /// <summary>Swarms per army.</summary>
    const int Swarms = 1 + UnitCreator.SpareSwarms;

    /// <summary>How many attacks of one kind an army can have in progress at once.</summary>
    const int Attacks = 12;

    /// <summary>
    /// How many bombs one player can have. Bombs stay on the ground until somebody touches them, so this must be enough for a whole round.
    /// </summary>
    const int Bombs = 60;

    public static void Fill()
    {
        Multiplayer.Register(SwarmGroupTemplate.Name, SwarmGroupTemplate.Build, ofPlayer: 1, ofRoom: MaxBots, SwarmGroupTemplate.IsHonest);
        Multiplayer.Register(SwarmTemplate.Name, SwarmTemplate.Build, ofPlayer: Swarms, ofRoom: Swarms * MaxBots, SwarmTemplate.IsHonest);
        RegisterAttack(RangeAttackTargetZone.Name, ZoneTemplates.BuildArrows, RangeAttackTargetZone.IsHonest);
        RegisterAttack(DragonAttackTargetZone.Name, ZoneTemplates.BuildFireball, DragonAttackTargetZone.IsHonest);
        RegisterAttack(BombImpactZone.Name, ZoneTemplates.BuildBomb, BombImpactZone.IsHonest, Bombs);
        RegisterAttack(PoisonCloudZone.Name, ZoneTemplates.BuildPoison, PoisonCloudZone.IsHonest);
        RegisterAttack(HeroRangeAttackTargetZone.Name, ZoneTemplates.BuildLightning, HeroRangeAttackTargetZone.IsHonest);
        RegisterAttack(TeleporterAttackTargetZone.Name, ZoneTemplates.BuildLanding, TeleporterAttackTargetZone.IsHonest);
        RegisterAttack(TerrorGoat.Name, ZoneTemplates.BuildGoat, TerrorGoat.IsHonest);
    }

    static void RegisterAttack(string template, Func<SceneObject> build, Func<SharedObject, bool> isHonest, int ofPlayer = Attacks) =>
        Multiplayer.Register(template, build, ofPlayer, ofRoom: Attacks * MaxBots, isHonest);
}
