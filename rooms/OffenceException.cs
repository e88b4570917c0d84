namespace Skirmora.Rooms;

/// <summary>A peer sent what no peer may send: its message is refused whole.</summary>
sealed class OffenceException(DisconnectCause cause, string message) : Exception(message)
{
    public DisconnectCause Cause { get; } = cause;
}
