namespace Skirmora;

/// <summary>Marks members that the game itself never uses, even if tests do. On a class, it applies to everything in it.</summary>
sealed class UnusedAttribute : Attribute;
