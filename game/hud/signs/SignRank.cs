namespace Skirmora.UI;

/// <summary>How much a sign matters, from what all others make room for to what makes room for all.</summary>
public enum SignRank
{
    /// <summary>Stands still: buttons, scores, the strip of the contest.</summary>
    Panel,

    /// <summary>Whose swarm it is, and how strong.</summary>
    Army,

    /// <summary>What happens to a swarm.</summary>
    News,

    /// <summary>A line for the player alone.</summary>
    Message,

    /// <summary>What a fight has cost or brought.</summary>
    Losses,

    /// <summary>What there is to win.</summary>
    Prize,

    /// <summary>A face that somebody makes.</summary>
    Face,

    /// <summary>The way to what lies beyond the edge.</summary>
    Pointer,
}
