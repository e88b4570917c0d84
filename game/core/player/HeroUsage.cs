namespace Skirmora;

/// <summary>A hero's share of the player's time with heroes, from 0 to 1.</summary>
public readonly record struct HeroUsage(int HeroId, float Percentage);
