namespace Skirmora;

/// <summary>Sends messages to players who don't have the game open.</summary>
/// <remarks>To come.</remarks>
public sealed class RemoteNotificationController : Component
{
    public static RemoteNotificationController? Instance => null;

    public void ChangedNotificationSettings(bool isNotificationActive)
    {
    }
}
