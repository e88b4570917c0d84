namespace Skirmora.Rooms;

/// <summary>Messages from a client to the server. Only those from <see cref="Enter"/> on are counted, and sent again if the connection breaks.</summary>
enum ClientMessage : byte
{
    Ping = 1,
    Hello,
    Resume,
    Goodbye,

    Enter = 16,
    Leave,
    FindFriends,

    ChangeRoom,
    ChangeProperties,
    HandOverMaster,
    ReleasedMaster,
    LoadMap,
    Make,
    Destroy,
    Call,
    Streams,
    ReportMaster,
}
