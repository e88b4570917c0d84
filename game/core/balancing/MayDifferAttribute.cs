namespace Skirmora.SwarmLogic;

/// <summary>Marks a tuning value that doesn't affect battles: players can meet even if theirs differ.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class MayDifferAttribute : Attribute;
