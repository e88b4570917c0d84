namespace Skirmora.UI;

/// <summary>Warns developers of a slow connection or a slow machine. Players never see it.</summary>
public sealed class GuiConnectionIndicators : Widget, IFrame
{
    readonly Label pingText = new() { Size = new(200, 40), Align = Spot.Left };
    readonly Image lowFps = new("icon/stopwatch") { Size = new(40, 40) }, clientLatency = new("icon/cloud-with-lightning") { Size = new(40, 40) };
    readonly Grid table = new() { Align = Spot.BottomLeft, Anchor = Spot.BottomLeft, Spacing = new(8, 0) };
    int shownPing = -1;

    protected override Element Compose()
    {
        table.Children.Add(pingText);
        table.Children.Add(lowFps);
        table.Children.Add(clientLatency);
        return new("connection") { Children = { table } };
    }

    void IFrame.Frame()
    {
        table.IsActiveSelf = DebugController.IsDebugBuild && TimeController.Instance is not { IsGameRunning: false }
            && NetworkController.Instance is { ShowConnectionIndicators: true, UseOfflineMode: false };
        if (!table.IsActiveSelf)
            return;
        if (shownPing != Multiplayer.Client.Ping)
        {
            shownPing = Multiplayer.Client.Ping;
            pingText.Text = Phrase.Of($"Ping {shownPing}");
        }
        lowFps.IsActiveSelf = NetworkController.Instance!.IsLowFps();
        clientLatency.IsActiveSelf = NetworkController.Instance.IsConnectionLatencyHigh;
    }
}
