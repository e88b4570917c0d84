namespace Skirmora.ActiveSkills;

/// <summary>Vaal sets a goat loose. His army waits until it has exploded.</summary>
public sealed class ActiveHeroSkillTerrorGoat(ActiveSkillData card) : ActiveSkill(card)
{
    const int StarsToExplode = 2;

    /// <summary>Units between the army and its goat.</summary>
    public const float Lead = 6;

    /// <summary>Whether the player can make the goat explode at any time.</summary>
    public bool CanExplode => Card.Stars >= StarsToExplode && Army.GroupTerrorGoat is { CanExplode: true };

    /// <summary>The properties of this army's goat.</summary>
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
        // An army that hasn't walked yet faces the middle of the field.
        if (direction == Vector3.Zero)
            direction = (-swarm.GetSwarmPosition()).Direction();
        if (direction == Vector3.Zero)
            direction = Vector3.UnitZ;
        var place = swarm.GetSwarmPosition() + direction * (swarm.GetRadius() + Lead);
        UnitCreator.Instance?.CreateTerrorGoat(EnvironmentController.Instance?.KeepInField(place) ?? place, GetGoat(direction));
        Army.MoveToSwarmCenter(Army.GetGroupCenter());
    }
}
