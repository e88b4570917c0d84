namespace Skirmora.Rooms;

/// <summary>How long both sides wait for each other, in seconds.</summary>
static class Timing
{
    public const double PingEvery = 1;
    /// <summary>A connection counts as broken after this long without any message.</summary>
    public const double Silence = 5;
    /// <summary>A player who receives nothing for this long counts as interrupted: its view of the room may be out of date.</summary>
    public const double Deafness = 1.5;
    /// <summary>How long a player needs, after joining or after an interruption, to receive everything that happened before.</summary>
    public const double CatchUp = 1;
    /// <summary>After catching up, how long it takes a player to request the current state of the match and get the answer.</summary>
    public const double Inquiry = 2;
    /// <summary>How long a player whose connection broke can still return to the same room.</summary>
    public const double Resume = 15;
    /// <summary>The longest that a player's message can take to reach the server while the connection works.</summary>
    public const double LongestDelay = 1;
    /// <summary>A room whose master sends nothing for this long gets a new master.</summary>
    public const double MasterSilence = 3;
    /// <summary>A complaint about a master counts for this long. The master is only replaced if most of the others complain within that time.</summary>
    public const double Complaint = 15;
    /// <summary>Complaints about a master are ignored for this long after it gets the role: an unmodified client never complains sooner.</summary>
    public const double FirstComplaint = 10;
    /// <summary>How long a master that hands over its role has to confirm that it has stopped. After that, the next one gets the role anyway.</summary>
    public const double HandOver = 2;
    public const double RetryEvery = 1;
    public const double StreamEvery = 0.5;
    public const double RoomListEvery = 1;
    /// <summary>How often a player without a connection checks whether a server answers.</summary>
    public const double SearchEvery = 5;
    /// <summary>How long a player waits before trying a server with a different version again: it may have been updated.</summary>
    public const double UpdateEvery = 300;
}
