namespace Skirmora;

// Settings that developers can change to try things out, for example in FirstScene. Players always get the defaults.
public sealed partial class NetworkController
{
    /// <summary>Whether players are matched with others of similar skill.</summary>
    public bool IsMatchMakingEnabled { get; set; } = true;

    /// <summary>For unattended tests: a bot leads the player's army, and leaves the battle after a while.</summary>
    public bool IsAutoLeaveJoinEnabled { get; set; }

    /// <summary>Whether a master whose machine is too slow hands over the role.</summary>
    public bool UseMasterClientExchange { get; set; } = true;

    /// <summary>Whether the rooms that this player opens are hidden and closed to others.</summary>
    public bool IsPrivateRoom { get; set; }

    /// <summary>Whether battles are played against bots even if a server answers.</summary>
    public bool DebugOfflineMode { get; set; }

    /// <summary>All players who set the same name here meet in one battle, whatever their skill.</summary>
    public string OverrideJoinThisRoom { get; set; } = "";

    /// <summary>Whether battles show warnings about a slow connection or a slow machine.</summary>
    public bool ShowConnectionIndicators { get; set; } = true;

    /// <summary>The ping, in milliseconds, at which a connection starts to count as slow.</summary>
    public int HighPingValue { get; set; } = 200;

    /// <summary>The frames per second below which a machine counts as slow.</summary>
    public int LowFpsValue { get; set; } = 20;

    /// <summary>Asks the room's master to hand over its role. Only works if the master is running a developer's build.</summary>
    public void SwitchToHost() => shared.Call("SwitchToHost", To.Master);

    static void GiveRoleTo(RoomPlayer player)
    {
        if (DebugController.IsDebugBuild && Room.IsMaster && player != Room.Local)
            Room.MakeMaster(player);
    }

    /// <summary>Shows a random emoji from the player, on this machine only.</summary>
    [Unused] public static void TriggerRandomEmoji() => OnSendEmoji.Raise(Room.Local, Dice.Effects.Int(0, Goodbye + 1));
}
