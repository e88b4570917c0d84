namespace Skirmora.ActiveSkills;

/// <summary>The effect that an army's arrows would have now.</summary>
/// <param name="DamageVitality">How many soldiers each swarm would lose.</param>
/// <param name="TimeTillImpact">Seconds until the arrows hit.</param>
public readonly record struct RangeAttackInfo(int DamageVitality, float ImpactRadius, float TimeTillImpact);
