namespace Skirmora;

/// <summary>Keeps to whether the player wants to be called while other windows cover the game.</summary>
public sealed class RemoteNotificationController : Component
{
    /// <summary>Raised when the player has decided, with whether the game may call.</summary>
    public static Signal<bool> OnNotificationsDecided { get; } = new();

    public static RemoteNotificationController? Instance { get => field.OrNone(); private set; }

    protected override void Created() => Instance = this;

    protected override void Activated() => Hear(SaveController.OnSaveGameLoaded, Report);

    public void ChangedNotificationSettings(bool isNotificationActive)
    {
        OptionController.Instance?.IsNotificationActivate = isNotificationActive;
        SaveController.Instance?.Save();
        Report();
        OnNotificationsDecided.Raise(isNotificationActive);
    }

    static void Report() =>
        AnalyticsController.Instance?.SetUserProperty("NotificationRegistered", OptionController.Instance is { IsNotificationActivate: true } ? "Yes" : "No");
}
