namespace Skirmora;

/// <summary>Stores whether the player wants notifications while the game is in the background.</summary>
public sealed class RemoteNotificationController : Component
{
    /// <summary>Raised with the player's decision on whether to allow notifications.</summary>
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
