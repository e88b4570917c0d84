namespace Skirmora.SwarmLogic;

/// <summary>A tuning value that changes no battle: players meet who have another one.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class MayDifferAttribute : Attribute;
