namespace Skirmora.Rooms;

/// <summary>Messages from the server to a client. Only those from <see cref="Rooms"/> on are counted, and sent again if the connection breaks.</summary>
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
