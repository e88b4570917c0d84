using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Simulates a server on which the gallery's player is online and registered.</summary>
sealed class ShownServer : Component, IFrame
{
    /// <summary>How long to wait until the game is connected. Anything received earlier would be forgotten.</summary>
    public const float SecondsUntilReached = 2.2f;

    /// <summary>The map that is being played according to the server's clock.</summary>
    public const PlayScene Map = PlayScene.Level_03_ThunderIsland;

    static readonly Uri Address = new("ws://localhost:1");

    readonly RoomService service = new(() => 1000 + Time.Real);

    protected override void Started() => After(ScreenGallery.SecondsUntilLoaded, Begin);

    void Begin()
    {
        Multiplayer.Client.Regions = [new Region("here", _ => new LocalConnection(service, "1042")) { Address = Address }];
        Multiplayer.Client.Connect("Skirmora", "gallery", "here");
        ServerCommunicationController.Instance?.TakePlayer(new JsonObject { ["multiplayer_id"] = "1042", ["name"] = "ASTRID_1042" }, Address);
    }

    protected override void Deactivated()
    {
        Multiplayer.Client.Regions = [];
        Multiplayer.Client.Disconnect();
    }

    void IFrame.Frame() => service.Update();
}
