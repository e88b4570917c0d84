namespace Skirmora.SwarmLogic;

/// <summary>Marks a tuning value that doesn't affect battles. Players with different values can still meet.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class MayDifferAttribute : Attribute;
