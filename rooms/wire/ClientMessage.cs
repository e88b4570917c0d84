namespace Skirmora.Rooms;

/// <summary>What a client says to the server. Only messages from <see cref="Enter"/> on are counted and sent again after a cut.</summary>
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
