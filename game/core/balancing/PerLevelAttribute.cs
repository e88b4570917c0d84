namespace Skirmora.SwarmLogic;

/// <summary>A tuning value with one entry for each strength level of a swarm or an army.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class PerLevelAttribute : Attribute
{
    public const int Levels = 10;
}
