namespace Skirmora;

/// <summary>A temporary advantage of an army.</summary>
/// <param name="BuffValue">How much it adds to a factor; 0 if it does something else.</param>
/// <param name="EndTime">When it ends, in seconds of the time that all peers share.</param>
/// <param name="Duration">In seconds.</param>
public readonly record struct TempBuff(BuffEffect.BuffEffectType Type, float BuffValue, double EndTime, int Duration);
