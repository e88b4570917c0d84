namespace Skirmora.Rooms;

/// <summary>A peer sent something that isn't allowed: its whole message is refused.</summary>
sealed class OffenceException(DisconnectCause cause, string message) : Exception(message)
{
    public DisconnectCause Cause { get; } = cause;
}
