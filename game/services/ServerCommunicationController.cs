namespace Skirmora;

/// <summary>Talks to the game server.</summary>
/// <remarks>To come.</remarks>
public sealed class ServerCommunicationController : Component
{
    /// <summary>Raised with the player's id on the server.</summary>
    public static Signal<string> OnPlayerRegistered { get; } = new();

    public static Signal OnPlayerUpdated { get; } = new();
    public static Signal OnPlayerUpdateFailed { get; } = new();

    /// <summary>Raised with whether the game server is in use at all.</summary>
    public static Signal<bool> OnPlayerRegisteredFailed { get; } = new();

    public static ServerCommunicationController? Instance { get => field.OrNone(); private set; }

    public bool IsRegisteredOnServer => false;

    protected override void Created() => Instance = this;

    public void Register(string playerName)
    {
    }

    /// <summary>Asks a friend to come into the player's room.</summary>
    public void SendInvitePush(string friendId)
    {
    }

    /// <summary>Sends the player's name, level and prestige; an empty name stands for the player's own.</summary>
    public void UpdateUser(string playerName)
    {
    }
}
