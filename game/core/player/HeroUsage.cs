namespace Skirmora;

/// <summary>A hero's share of the time that the player has played with heroes, from 0 to 1.</summary>
public readonly record struct HeroUsage(int HeroId, float Percentage);
