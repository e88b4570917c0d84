using static Skirmora.UI.GuiShowDebug;

namespace Skirmora;

/// <summary>Shows developers the network traffic, and allows them to make this peer the master.</summary>
public sealed class NetworkStats : Widget
{
    readonly Label text = new() { Size = new(ColumnWidth, 215), Align = Spot.TopLeft, FontSize = 26, Wraps = true };
    Traffic last;
    double startTime;

    static RoomClient Client => Multiplayer.Client;

    static NetworkController Network => NetworkController.Instance!;

    protected override Element Compose() => Column(
        "NETWORK", text, Act("BE THE HOST", Network.SwitchToHost),
        new DeveloperSwitch("Offline", () => Network.DebugOfflineMode, isOn => Network.DebugOfflineMode = isOn),
        new DeveloperSwitch("Private room", () => Network.IsPrivateRoom, isOn => Network.IsPrivateRoom = isOn),
        new DeveloperSwitch("Host exchange", () => Network.UseMasterClientExchange, isOn => Network.UseMasterClientExchange = isOn),
        new DeveloperSwitch("Warnings", () => Network.ShowConnectionIndicators, isOn => Network.ShowConnectionIndicators = isOn));

    protected override void Activated()
    {
        startTime = Time.Real;
        Every(1, Refresh, firstAfter: 0);
    }

    protected override void Deactivated() => CancelAll();

    void Refresh()
    {
        if (!Client.Room.IsJoined)
            startTime = Time.Real;
        var (now, joined) = (Client.Traffic, TimeSpan.FromSeconds(Time.Real - startTime));
        text.Text = $"""
            Out {now.MessagesOut} In: {now.MessagesIn} Sum:{now.MessagesOut + now.MessagesIn}
            Bytes In: {now.BytesIn / 1024}kB ->  {now.BytesIn - last.BytesIn}Bytes/s
            Bytes Out: {now.BytesOut / 1024}kB -> {now.BytesOut - last.BytesOut}Bytes/s
            Status: {(Client.Room.IsMaster ? "Host" : "Client")}
            Clients: {Client.Room.Players.Count}
            Time: {joined.Hours}h : {joined.Minutes}m : {joined.Seconds}s
            """;
        last = now;
    }
}
