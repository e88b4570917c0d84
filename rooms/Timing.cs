namespace Skirmora.Rooms;

/// <summary>How long both sides wait for each other, in seconds.</summary>
static class Timing
{
    public const double PingEvery = 1;
    /// <summary>A connection on which nothing came for so long is taken as broken.</summary>
    public const double Silence = 5;
    /// <summary>Who hears nothing for so long doesn't know what happens in the room.</summary>
    public const double Deafness = 1.5;
    /// <summary>So long after it has come, or hears again, a player has heard of all that was there before.</summary>
    public const double CatchUp = 1;
    /// <summary>So long after that it has also asked how things are, and been told.</summary>
    public const double Inquiry = 2;
    /// <summary>A player whose connection broke keeps its place for so long.</summary>
    public const double Resume = 15;
    /// <summary>What a player does is known to the server after so long, if the connection is whole.</summary>
    public const double LongestWay = 1;
    /// <summary>A room whose master isn't heard for so long gets another one.</summary>
    public const double MasterSilence = 3;
    /// <summary>Players who complain of their master within so long of each other count together.</summary>
    public const double Complaint = 15;
    /// <summary>No honest game finds fault with a new master sooner.</summary>
    public const double FirstComplaint = 10;
    /// <summary>A master that was asked for its role has so long to finish what it is doing.</summary>
    public const double HandOver = 2;
    public const double RetryEvery = 1;
    public const double StreamEvery = 0.5;
    public const double RoomListEvery = 1;
    /// <summary>A player without a connection looks so often whether a server answers.</summary>
    public const double SearchEvery = 5;
    /// <summary>How long a player waits before asking a server of another version again: it may have been updated.</summary>
    public const double UpdateEvery = 300;
}
