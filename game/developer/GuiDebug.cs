namespace Skirmora.UI;

/// <summary>Shows developers whether this peer is the master of its room.</summary>
public sealed class GuiDebug : Widget
{
    const float Interval = 1;

    readonly Label isMasterClientValue = new()
    {
        Anchor = Spot.BottomRight,
        Align = Spot.BottomRight,
        Place = new(-12, 8),
        FontSize = 20,
        Outline = Tone.Ink,
    };

    protected override Element Compose() => new Canvas("debug")
    {
        Order = 200,
        IsOpenToPresses = false,
        Children = { isMasterClientValue },
    };

    protected override void Activated() => Every(Interval, ShowMaster, firstAfter: Interval);

    protected override void Deactivated() => CancelAll();

    void ShowMaster() => isMasterClientValue.Text = Multiplayer.Client.Room.IsJoined ? $"Master: {Multiplayer.Client.Room.IsMaster}" : "";
}
