namespace Skirmora.SwarmLogic;

/// <summary>
/// Marks a tuning value whose default comes from the game's content. If a tuning file lacks it, it stays as it is, while other values return to their
/// default in the code.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class AuthoredAttribute : Attribute;
