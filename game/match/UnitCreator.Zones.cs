namespace Skirmora;

// Attacks that strike an area.
public sealed partial class UnitCreator
{
    public void CreateRangeAttackTargetZone(
        Vector3 pos, int damage, float size, float delay, byte rangeAttackUpgradeState, int groupID, Enums.Direction direction)
    {
    }

    public void CreateDragonAttackTargetZone(Vector3 pos, Vector3 direction, int damage, float speed, int groupID)
    {
    }
}
