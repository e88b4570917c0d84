namespace Skirmora.UI;

/// <summary>How important a sign is. Signs make room for those whose rank is listed earlier.</summary>
public enum SignRank
{
    /// <summary>Never moves: buttons, scores, the contest strip.</summary>
    Panel,

    /// <summary>What the player has to read at once, whatever else is shown.</summary>
    Warning,

    /// <summary>The owner and the strength of a swarm.</summary>
    Army,

    /// <summary>What is happening to a swarm.</summary>
    News,

    /// <summary>A message for the local player.</summary>
    Message,

    /// <summary>How many soldiers were lost or gained in a fight.</summary>
    Losses,

    /// <summary>Something that can be won.</summary>
    Prize,

    /// <summary>An emoji that a player has sent.</summary>
    Face,

    /// <summary>The direction of something off the screen.</summary>
    Pointer,
}
