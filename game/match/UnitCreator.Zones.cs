namespace Skirmora;

// Attacks that strike an area. A bot's attacks belong to the room, so that they remain when the master who created them leaves.
public sealed partial class UnitCreator
{
    /// <summary>A height just above the ground.</summary>
    const float Ground = 0.05f;

    public void CreateRangeAttackTargetZone(
        Vector3 pos, int damage, float size, float delay, byte rangeAttackUpgradeState, int groupID, Enums.Direction direction) =>
        Create(RangeAttackTargetZone.Name, pos with { Y = Ground }, groupID,
            new RangeAttackTargetZone.Record(damage, size, delay, rangeAttackUpgradeState, groupID, direction).Write());

    public void CreateDragonAttackTargetZone(Vector3 pos, Vector3 direction, int damage, float speed, int groupID) =>
        Create(DragonAttackTargetZone.Name, pos, groupID, new DragonAttackTargetZone.Record(direction, damage, speed, groupID).Write());

    public void CreateBombImpactZone(
        Vector3 pos, int powerUpBombDamage, float powerUpBombDamageImpactRadius, float powerUpBombTimeTillArmed, int groupID) =>
        Create(BombImpactZone.Name, pos with { Y = Ground }, groupID,
            new BombImpactZone.Record(powerUpBombDamage, powerUpBombDamageImpactRadius, powerUpBombTimeTillArmed, groupID, NumberOfBomb(groupID)).Write());

    static int NumberOfBomb(int armyId) =>
        SwarmsController.Instance?.GetSwarmGroupByID(armyId)?.CurrentPowerUpManager is { HasFreeBomb: false } powerUps ? powerUps.Number : 0;

    public void CreatePoisonCloudZone(Vector3 pos, int poisonDamage, float lifetime, float radius, float timeToActivate, int groupID) =>
        Create(PoisonCloudZone.Name, pos with { Y = Ground }, groupID,
            new PoisonCloudZone.Record(poisonDamage, lifetime, radius, timeToActivate, groupID).Write());

    public void CreateHeroRangeAttackTargetZone(Vector3 pos, int damage, float size, float delay, int groupId) =>
        Create(HeroRangeAttackTargetZone.Name, pos with { Y = Ground }, groupId, new HeroStrikeZone.Record(damage, size, delay, groupId).Write());

    public void CreateTeleporterAttackTargetZone(Vector3 pos, int damage, float size, float delay, int groupID) =>
        Create(TeleporterAttackTargetZone.Name, pos with { Y = Ground }, groupID, new HeroStrikeZone.Record(damage, size, delay, groupID).Write());

    public void CreateTerrorGoat(Vector3 pos, TerrorGoat.Record goat) => Create(TerrorGoat.Name, pos, goat.ArmyId, goat.Write());

    static void Create(string template, Vector3 place, int armyId, ReadOnlySpan<Value> about)
    {
        var isBots = SwarmsController.Instance?.GetSwarmGroupByID(armyId) is { } army && !army.IsPlayerGroup();
        Multiplayer.Client.Room.Objects.Make(0, isBots, template, place, about);
    }
}
