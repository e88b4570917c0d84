namespace Skirmora;

/// <summary>How much of the player's time with heroes was spent with this one, from 0 to 1.</summary>
public readonly record struct HeroUsage(int HeroId, float Percentage);
