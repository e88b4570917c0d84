namespace Skirmora;

/// <summary>Leads a match from its start to its result.</summary>
public sealed class GameController : Component
{
    public static event Action? OnPrepareCancelGame;

    /// <summary>Raised when the player's match is over, with whether it was broken off and whether the waiting time was skipped.</summary>
    public static event Action<bool, bool>? OnCancelGame;
}
