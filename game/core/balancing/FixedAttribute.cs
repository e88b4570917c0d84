namespace Skirmora.SwarmLogic;

/// <summary>
/// Marks a tuning value that says what a saved game means, or decides something in it for good, like a gift that comes only once. No server can change it,
/// because players take their saved game along to other servers.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class FixedAttribute : Attribute;
