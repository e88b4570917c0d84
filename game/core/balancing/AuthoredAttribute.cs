namespace Skirmora.SwarmLogic;

/// <summary>A tuning value without a default: the game's content gives it, and a tuning file that lacks it leaves it as it is.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class AuthoredAttribute : Attribute;
