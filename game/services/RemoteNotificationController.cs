namespace Skirmora;

/// <summary>Keeps the player's choice whether to get notifications while other windows cover the game.</summary>
public sealed class RemoteNotificationController : Component
{
    /// <summary>Raised when the player has decided, with whether notifications are allowed.</summary>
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
