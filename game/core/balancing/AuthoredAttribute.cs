namespace Skirmora.SwarmLogic;

/// <summary>Marks a tuning value without a default: it comes from the game's content, and a tuning file without it leaves it as it is.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class AuthoredAttribute : Attribute;
