namespace Skirmora.SwarmLogic;

/// <summary>Marks a tuning value with one entry for each strength level of a swarm or an army.</summary>
sealed class PerLevelAttribute() : AtLeastAttribute(10);
