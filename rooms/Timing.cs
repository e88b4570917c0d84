namespace Skirmora.Rooms;

/// <summary>How long both sides wait for each other, in seconds.</summary>
static class Timing
{
    public const double PingEvery = 1;
    /// <summary>A connection counts as broken after this long without any message.</summary>
    public const double Silence = 5;
    /// <summary>A player who hears nothing for this long doesn't know what is happening in the room.</summary>
    public const double Deafness = 1.5;
    /// <summary>This long after joining, or hearing again, a player has heard about everything that was there before.</summary>
    public const double CatchUp = 1;
    /// <summary>This long after catching up, a player has also asked how things are, and been told.</summary>
    public const double Inquiry = 2;
    /// <summary>How long a player whose connection broke keeps its place.</summary>
    public const double Resume = 15;
    /// <summary>The longest that a player's message takes to the server, if the connection works.</summary>
    public const double LongestDelay = 1;
    /// <summary>A room that doesn't hear from its master for this long gets a new one.</summary>
    public const double MasterSilence = 3;
    /// <summary>Players who complain about their master within this long of each other count together.</summary>
    public const double Complaint = 15;
    /// <summary>No honest game finds fault with a new master sooner.</summary>
    public const double FirstComplaint = 10;
    /// <summary>How long a master that was asked for its role has to finish what it is doing.</summary>
    public const double HandOver = 2;
    public const double RetryEvery = 1;
    public const double StreamEvery = 0.5;
    public const double RoomListEvery = 1;
    /// <summary>How often a player without a connection checks whether a server answers.</summary>
    public const double SearchEvery = 5;
    /// <summary>How long a player waits before trying a server with a different version again: it may have been updated.</summary>
    public const double UpdateEvery = 300;
}
