using System.Net;
using System.Runtime.InteropServices;
using Tmds.DBus.Protocol;

namespace Skirmora.Desktop;

/// <summary>
/// Shows the game's notification on desktops that accept it over the session bus. Elsewhere the window asks for attention. Messages from
/// the bus arrive on other threads, so the window reacts to them in its next frame.
/// </summary>
/// <param name="onClicked">Brings the game to the front.</param>
/// <param name="onUnseen">Draws attention if the desktop doesn't show notifications.</param>
/// <param name="address">The address of the session bus; null on systems without one.</param>
sealed class Notifier(Action onClicked, Action onUnseen, string? address, Tint[] icon, int width, int height)
{
    const string Service = "org.freedesktop.Notifications", ServicePath = "/org/freedesktop/Notifications";

    /// <summary>The icon: width, height, bytes per row, whether there is transparency, bits per channel, channels, and the pixels.</summary>
    readonly VariantValue picture = Struct.Create(width, height, width * 4, true, 8, 4, new Array<byte>(MemoryMarshal.AsBytes(icon.AsSpan()).ToArray())).AsVariantValue();

    /// <summary>Completes when the latest notification has been sent. The next one waits for that, so that the newest stays on the screen.</summary>
    Task last = Task.CompletedTask;
    DBusConnection? bus;
    bool readsMarks;
    uint shown;
    volatile bool wantsAttention, wasClicked;

    public void Show(string text) => last = ShowAfter(last, text);

    /// <summary>Called in each frame: reacts if the player has clicked the notification, or if the desktop couldn't show it.</summary>
    public void Follow()
    {
        if (wantsAttention)
            onUnseen();
        if (wasClicked)
            onClicked();
        wantsAttention = wasClicked = false;
    }

    async Task ShowAfter(Task before, string text)
    {
        await before.ConfigureAwait(false);
        try
        {
            bus ??= await Connect().ConfigureAwait(false);
            if (text != "")
                shown = await bus.CallMethodAsync(Notification(bus, text), static (message, _) => message.GetBodyReader().ReadUInt32()).ConfigureAwait(false);
            else if (shown != 0)
                await bus.CallMethodAsync(Closing(bus)).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            Log.Debug($"The desktop shows no notification: {error.Message}");
            wantsAttention = text != "";
            bus?.Dispose();
            bus = null;
        }
    }

    async Task<DBusConnection> Connect()
    {
        var connection = new DBusConnection(address ?? throw new PlatformNotSupportedException("There is no session bus."));
        await connection.ConnectAsync().ConfigureAwait(false);
        var abilities = await connection.CallMethodAsync(Call(connection, "GetCapabilities"),
            static (message, _) => message.GetBodyReader().ReadArrayOfString()).ConfigureAwait(false);
        readsMarks = abilities.Contains("body-markup");
        await connection.WatchSignalAsync(Service, ServicePath, Service, "ActionInvoked",
            static (message, _) => message.GetBodyReader().ReadUInt32(), clicked => wasClicked |= clicked.HasValue && clicked.Value == shown,
            ObserverFlags.None, emitOnCapturedContext: false).ConfigureAwait(false);
        return connection;
    }

    static MessageBuffer Call(DBusConnection bus, string method)
    {
        using var writer = bus.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, ServicePath, Service, method);
        return writer.CreateMessage();
    }

    MessageBuffer Notification(DBusConnection bus, string text)
    {
        using var writer = bus.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, ServicePath, Service, "Notify", "susssasa{sv}i");
        writer.WriteString("Skirmora");
        writer.WriteUInt32(shown);
        writer.WriteString("");
        writer.WriteString("Skirmora");
        writer.WriteString(readsMarks ? WebUtility.HtmlEncode(text) : text);
        string[] click = ["default", "Skirmora"];
        writer.WriteArray(click);
        writer.WriteDictionary(new Dictionary<string, VariantValue> { ["image-data"] = picture });
        writer.WriteInt32(-1);
        return writer.CreateMessage();
    }

    MessageBuffer Closing(DBusConnection bus)
    {
        using var writer = bus.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, ServicePath, Service, "CloseNotification", "u");
        writer.WriteUInt32(shown);
        shown = 0;
        return writer.CreateMessage();
    }
}
