namespace Skirmora.UI;

/// <summary>How important a sign is: the first ones make room for nobody, the last ones for everybody.</summary>
public enum SignRank
{
    /// <summary>Never moves: buttons, scores, the strip of the contest.</summary>
    Panel,

    /// <summary>Whose swarm this is, and how strong.</summary>
    Army,

    /// <summary>What happens to a swarm.</summary>
    News,

    /// <summary>A line for the player alone.</summary>
    Message,

    /// <summary>What a fight cost or gained.</summary>
    Losses,

    /// <summary>Something that can be won.</summary>
    Prize,

    /// <summary>A face that a player makes.</summary>
    Face,

    /// <summary>The way to something off the screen.</summary>
    Pointer,
}
