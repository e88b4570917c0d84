namespace Skirmora;

/// <summary>
/// Marks members that the game itself never uses, even if tests do. They stay because they belong to what the game offers its screens and tools. On a
/// class, it applies to everything in it.
/// </summary>
sealed class UnusedAttribute : Attribute;
