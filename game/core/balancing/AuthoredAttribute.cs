namespace Skirmora.SwarmLogic;

/// <summary>Marks a tuning value whose default comes from the game's content. A tuning file that lacks the value doesn't change it.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class AuthoredAttribute : Attribute;
