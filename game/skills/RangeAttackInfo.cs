namespace Skirmora.ActiveSkills;

/// <summary>What an army's arrows would do if it shot now.</summary>
/// <param name="DamageVitality">Soldiers that each swarm loses.</param>
/// <param name="TimeTillImpact">Seconds.</param>
public readonly record struct RangeAttackInfo(int DamageVitality, float ImpactRadius, float TimeTillImpact);
