namespace Skirmora;

/// <summary>A temporary advantage of an army.</summary>
/// <param name="BuffValue">The share by which it raises a factor; 0 if it does something else.</param>
/// <param name="EndTime">The shared time in seconds at which it ends.</param>
/// <param name="Duration">In seconds.</param>
public readonly record struct TempBuff(BuffEffect.BuffEffectType Type, float BuffValue, double EndTime, int Duration);
