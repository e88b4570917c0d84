namespace Skirmora;

/// <summary>Marks what the game itself never uses, even if tests do. On a class it means everything in it.</summary>
sealed class UnusedAttribute : Attribute;
