namespace Skirmora.Rooms;

/// <summary>What the server says to a client. Only messages from <see cref="Rooms"/> on are counted and sent again after a cut.</summary>
enum ServerMessage : byte
{
    Pong = 1,
    Welcome,
    Resumed,
    Goodbye,

    Rooms = 16,
    Friends,
    Entered,
    EnterFailed,
    SentOn,
    Left,

    PlayerEntered,
    PlayerLeft,
    RoomChanged,
    PropertiesChanged,
    ReleaseMaster,
    MasterChanged,
    MapChanged,
    Made,
    Destroyed,
    Called,
    Streamed,

    News,
}
