namespace Skirmora;

/// <summary>A temporary advantage of an army.</summary>
/// <param name="BuffValue">The bonus that the player sees, as a fraction: 0.2 is shown as +20%. 0 if there is no number to show.</param>
/// <param name="EndTime">When it ends, in seconds on the clock that all peers share.</param>
/// <param name="Duration">In seconds.</param>
public readonly record struct TempBuff(BuffEffect.BuffEffectType Type, float BuffValue, double EndTime, int Duration);
