namespace Skirmora.ActiveSkills;

/// <summary>Makes an army faster for as long as it has the card, which wears out over time. It has no button.</summary>
public sealed class ActiveSkillSpeed(ActiveSkillData card) : ActiveSkill(card)
{
    int secondsSinceWear;

    protected override void Activated()
    {
        base.Activated();
        Hear(TimeController.OnTickAction, HandleOnTick);
    }

    public override void Begin() => Army.SetSpeedOfCard((Card.Damage + 100) / 100f);

    public override void End() => Army.SetSpeedOfCard(1);

    public override bool CanUseSkill() => false;

    protected override void Use(Vector3? target)
    {
    }

    void HandleOnTick()
    {
        if (!Army.IsAlive() || ++secondsSinceWear < Card.Optional)
            return;
        secondsSinceWear = 0;
        ReduceSkillHealth();
    }
}
