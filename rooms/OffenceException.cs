namespace Skirmora.Rooms;

/// <summary>Thrown when a peer has sent something that isn't allowed. Its whole message is then ignored.</summary>
sealed class OffenceException(DisconnectCause cause, string message) : Exception(message)
{
    public DisconnectCause Cause { get; } = cause;
}
