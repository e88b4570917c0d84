namespace Skirmora.ActiveSkills;

/// <summary>Vaal releases a goat among the enemies. His army waits until the goat has exploded.</summary>
public sealed class ActiveHeroSkillTerrorGoat(ActiveSkillData card) : ActiveSkill(card)
{
    const int StarsToExplode = 2;

    /// <summary>The goat's starting distance from the edge of its swarm, in units.</summary>
    public const float Lead = 6;

    /// <summary>Whether the player can make the goat explode now.</summary>
    public bool CanExplode => Card.Stars >= StarsToExplode && Army.GroupTerrorGoat is { CanExplode: true };

    /// <summary>The values with which this army's goat is created.</summary>
    public TerrorGoat.Record GetGoat(Vector3 direction)
    {
        var factors = Army.SwarmUpgrades;
        return new(
            direction, Card.Duration * factors.GoatLifeTime, (int)(Card.Damage * factors.GoatDamage), (int)(Card.Optional * factors.GoatDamage),
            Army.GetGroupID());
    }

    protected override void Use(Vector3? target)
    {
        var swarm = Army.GetSwarms().Find(static swarm => swarm.HasHero) ?? Army.GetSwarms()[0];
        var direction = swarm.GetSwarmDirection();
        // A swarm that hasn't walked yet faces the centre of the field.
        if (direction == Vector3.Zero)
            direction = (-swarm.GetSwarmPosition()).Direction();
        if (direction == Vector3.Zero)
            direction = Vector3.UnitZ;
        var place = swarm.GetSwarmPosition() + direction * (swarm.GetRadius() + Lead);
        UnitCreator.Instance?.CreateTerrorGoat(EnvironmentController.Instance?.KeepInField(place) ?? place, GetGoat(direction));
        Army.MoveToSwarmCenter(Army.GetGroupCenter());
    }
}
