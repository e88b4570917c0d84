namespace Skirmora;

// What developers can change, such as in FirstScene, to try things out. Players have these values.
public sealed partial class NetworkController
{
    /// <summary>Players meet others who fight as well as they do.</summary>
    public bool IsMatchMakingEnabled { get; set; } = true;

    /// <summary>For tests that run unattended: a bot leads the player's army, and leaves the battle after a while.</summary>
    public bool IsAutoLeaveJoinEnabled { get; set; }

    /// <summary>A master whose machine is too slow gives its role away.</summary>
    public bool UseMasterClientExchange { get; set; } = true;

    /// <summary>Nobody finds the rooms that this player opens, or comes in.</summary>
    public bool IsPrivateRoom { get; set; }

    /// <summary>Battles are played against bots, whatever server answers.</summary>
    public bool DebugOfflineMode { get; set; }

    /// <summary>All who set the same name here meet in one battle, however well they fight.</summary>
    public string OverrideJoinThisRoom { get; set; } = "";

    /// <summary>Warns of a slow connection or a slow machine in battles.</summary>
    public bool ShowConnectionIndicators { get; set; } = true;

    /// <summary>From so many milliseconds on the connection counts as slow.</summary>
    public int HighPingValue { get; set; } = 200;

    /// <summary>From so few frames a second on the machine counts as slow.</summary>
    public int LowFpsValue { get; set; } = 20;

    /// <summary>Asks the room's master for its role. A master who is no developer keeps it.</summary>
    public void SwitchToHost() => shared.Call("SwitchToHost", To.Master);

    static void GiveRoleTo(RoomPlayer player)
    {
        if (DebugController.IsDebugBuild && Room.IsMaster && player != Room.Local)
            Room.MakeMaster(player);
    }

    /// <summary>Lets the player react somehow.</summary>
    public static void TriggerRandomEmoji() => OnSendEmoji.Raise(Room.Local, Dice.Effects.Int(0, Goodbye + 1));
}
