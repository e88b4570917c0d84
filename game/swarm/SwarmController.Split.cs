namespace Skirmora.SwarmLogic;

// Splitting in two, and the factors that the swarm has from its army and its formation.
public sealed partial class SwarmController
{
    /// <summary>Attack, defense and speed of this swarm in per cent.</summary>
    public ArmyUpgradeEffect SwarmUpgrades { get; } = new(basic: true);

    /// <summary>Leaves half of the soldiers to a new swarm and dashes away from it with the others.</summary>
    /// <param name="shockWaveScale">The strength of the shock wave that others feel.</param>
    public void HandleSwarmSplit(int shockWaveScale)
    {
        if (ParentGroup is not { HasSpareSwarm: true } army)
            return;
        // Whoever splits doesn't show the lower level as a loss.
        CurrentSwarmState = SwarmState.Split;
        var leaving = (boidCount + 1) / 2;
        BoidCount -= leaving;
        moveSwarmToCenter = false;
        SwarmDirection = SwarmDirection == Vector3.Zero ? -currentPosition : AlongBorder(SwarmDirection);
        StartSpeedUp(0, 1);
        var born = army.AddSwarm(new()
        {
            OwnerID = groupID,
            BoidCount = (ushort)leaving,
            SwarmState = (byte)SwarmState.Split,
            SpawnPosition = Helpers.Vector3ToVector2(currentPosition),
            SwarmDirection = Helpers.Vector3ToVector2(SwarmDirection),
            PlayerType = isControlSwarm ? UnitValues.Player : UnitValues.Bot,
            ShieldCount = (byte)shieldCount,
        });
        born?.StepOutOf(this);
        OnSwarmSplit.Raise(this, shockWaveScale);
    }

    /// <summary>
    /// Turns a way that soon ends at the field's border aside, or both halves would stand there in one place. Straight ahead it turns to where
    /// there is more room.
    /// </summary>
    Vector3 AlongBorder(Vector3 way)
    {
        var normal = EnvironmentController.Instance?.GetEnvironemtBorderCollisionNormal(currentPosition + way * (2 * GetRadius())) ?? default;
        var along = way - normal * Vector3.Dot(way, normal);
        if (along.Length() > 0.3f)
            return along;
        var aside = Vector3.Cross(normal, Vector3.UnitY);
        return Vector3.Dot(currentPosition, aside) > 0 ? -aside : aside;
    }

    /// <summary>Takes the army's factors and lets the soldiers stand in a formation.</summary>
    public void ChangeFormation(SwarmFormation formation)
    {
        UpdateArmyUpgrades(ArmyUpgrades);
        MoveBoidsIntoFormation();
    }

    /// <summary>The army's factors times the bonus of the formation.</summary>
    public void UpdateArmyUpgrades(ArmyUpgradeEffect armyUpgrades)
    {
        var tuning = Balancing.Instance;
        SwarmUpgrades.Attack = tuning.FormationBonusAttackCircle * armyUpgrades.Attack;
        SwarmUpgrades.Defense = tuning.FormationBonusDefenseCircle * armyUpgrades.Defense;
        SwarmUpgrades.Speed = tuning.FormationBonusSpeedCircle * armyUpgrades.Speed;
    }
}
