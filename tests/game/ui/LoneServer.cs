using Skirmora.Rooms.Tests;

namespace Skirmora.Tests;

/// <summary>The service through which players meet, here with a single player.</summary>
sealed class LoneServer : Component, IFrame
{
    readonly RoomService service = new(() => 1000 + Time.Real);

    public LoneServer() => Cable = new(service, "1000");

    /// <summary>The player's connection to this service.</summary>
    public Cable Cable { get; }

    void IFrame.Frame() => service.Update();
}
