namespace Skirmora.ActiveSkills;

/// <summary>The effect of an army's arrows if it shot now.</summary>
/// <param name="DamageVitality">How many soldiers each swarm would lose.</param>
/// <param name="TimeTillImpact">In seconds.</param>
public readonly record struct RangeAttackInfo(int DamageVitality, float ImpactRadius, float TimeTillImpact);
