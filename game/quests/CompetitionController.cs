namespace Skirmora;

/// <summary>Lets players compete in one of their statistics.</summary>
/// <remarks>To come.</remarks>
public sealed class CompetitionController : Component
{
    public static CompetitionController? Instance => null;

    /// <summary>What counts now; none while no competition runs.</summary>
    public PlayerStatsType CurrentCompetitionType => PlayerStatsType.None;

    /// <summary>What the player had when the competition began.</summary>
    public uint GetCompetitionStartedValue() => 0;
}
