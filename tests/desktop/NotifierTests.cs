using System.Diagnostics;
using System.Threading.Channels;
using Tmds.DBus.Protocol;

namespace Skirmora.Desktop.Tests;

/// <summary>Runs a session bus of its own, on which the test receives notifications in the desktop's place.</summary>
public sealed class NotifierTests : IDisposable
{
    readonly Process? daemon;
    readonly string address = "";

    public NotifierTests()
    {
        if (!OperatingSystem.IsLinux() || !File.Exists("/usr/bin/dbus-daemon"))
            return;
        daemon = Process.Start(new ProcessStartInfo("/usr/bin/dbus-daemon", ["--session", "--nofork", "--print-address"]) { RedirectStandardOutput = true })!;
        address = daemon.StandardOutput.ReadLine()!;
    }

    public void Dispose()
    {
        daemon?.Kill();
        daemon?.Dispose();
    }

    sealed class Listener(params string[] abilities) : IPathMethodHandler
    {
        public Channel<string> Heard { get; } = Channel.CreateUnbounded<string>();
        public string Path => "/org/freedesktop/Notifications";
        public bool HandlesChildPaths => false;

        public ValueTask HandleMethodAsync(MethodContext context)
        {
            // GetCapabilities has no parameters, so there is no body to read.
            var reader = context.Request.MemberAsString == "GetCapabilities" ? default : context.Request.GetBodyReader();
            using var writer = context.CreateReplyWriter(context.Request.MemberAsString switch { "Notify" => "u", "GetCapabilities" => "as", _ => null });
            switch (context.Request.MemberAsString)
            {
                case "GetCapabilities":
                    writer.WriteArray(abilities);
                    break;
                case "Notify":
                    var (program, replaced, _, _, body) = (reader.ReadString(), reader.ReadUInt32(), reader.ReadString(), reader.ReadString(), reader.ReadString());
                    Heard.Writer.TryWrite($"{program} {replaced}: {body}");
                    writer.WriteUInt32(7);
                    break;
                case "CloseNotification":
                    Heard.Writer.TryWrite($"close {reader.ReadUInt32()}");
                    break;
            }
            context.Reply(writer.CreateMessage());
            return default;
        }
    }

    [Theory]
    [InlineData("body-markup", "&lt;b&gt;OLE &amp; CO")]
    [InlineData("body", "<b>OLE & CO")]
    public async Task TheDesktopGetsOneNotificationAndItsMarksAreOnlyText(string ability, string shown)
    {
        Assert.SkipWhen(daemon == null, "It needs a session bus: sudo apt-get install dbus");
        using var desktop = new DBusConnection(address);
        await desktop.ConnectAsync();
        var listener = new Listener(ability);
        desktop.AddMethodHandler(listener);
        await desktop.RequestNameAsync("org.freedesktop.Notifications", RequestNameOptions.None);

        var clicks = 0;
        var notifier = new Notifier(() => clicks++, () => clicks = -1, address, [Tint.White], 1, 1);
        foreach (var text in (string[])["<b>OLE & CO", "next", "", "later"])
            notifier.Show(text);
        foreach (var heard in (string[])[$"Skirmora 0: {shown}", "Skirmora 7: next", "close 7", "Skirmora 0: later"])
            Assert.Equal(heard, await listener.Heard.Reader.ReadAsync(TestContext.Current.CancellationToken).AsTask().WaitAsync(Patience.Limit, TestContext.Current.CancellationToken));

        Patience.Until(() =>
        {
            Click(desktop);
            notifier.Follow();
            return clicks != 0;
        });
        Assert.Equal(1, clicks);
    }

    static void Click(DBusConnection desktop)
    {
        using var writer = desktop.GetMessageWriter();
        writer.WriteSignalHeader(null, "/org/freedesktop/Notifications", "org.freedesktop.Notifications", "ActionInvoked", "us");
        writer.WriteUInt32(7);
        writer.WriteString("default");
        desktop.TrySendMessage(writer.CreateMessage());
    }

    [Fact]
    public void WithoutASessionBusTheWindowAsksForAttention()
    {
        var isAsked = false;
        var notifier = new Notifier(() => { }, () => isAsked = true, null, [Tint.White], 1, 1);
        notifier.Show("");
        notifier.Show("OLE calls you");
        Patience.Until(() =>
        {
            notifier.Follow();
            return isAsked;
        });
    }
}
