namespace Skirmora;

// The role of the room's master, which is handed to another player if this machine is too slow.
public sealed partial class NetworkController
{
    const string InPauseKey = "inPause";

    /// <summary>
    /// A slow master keeps the role for at least this many seconds after the start of a match, because the first seconds are slow on every machine.
    /// </summary>
    const float SecondsUntilMasterClientCheck = 20;

    SharedObject shared = null!;
    bool canChangeMasterClient;

    void HandleOnMatchCountdownEnded(bool afterRespawn)
    {
        if (!canChangeMasterClient && !IsPending(ActivateMasterClientCheck))
            After(SecondsUntilMasterClientCheck, ActivateMasterClientCheck);
    }

    void ActivateMasterClientCheck() => canChangeMasterClient = true;

    void DisarmMasterClientCheck()
    {
        Cancel(ActivateMasterClientCheck);
        canChangeMasterClient = false;
    }

    void HandleOnPerformanceViolation()
    {
        if (UseMasterClientExchange && canChangeMasterClient)
            SwitchMasterClient();
    }

    /// <summary>Gives the master's role to the first other player who can lead the battle, if there is one.</summary>
    public static void SwitchMasterClient()
    {
        if (!Room.IsMaster || Room.Players.FirstOrDefault(CanLead) is not { } next)
            return;
        Log.Debug("######## SwitchMasterClient");
        Room.MakeMaster(next);
    }

    static bool CanLead(RoomPlayer player) => player != Room.Local && !IsPlayerInPause(player) && IsInBattle(player);

    /// <summary>Whether the player has an army. Players without one may not know the current state yet, and would decide badly as master.</summary>
    static bool IsInBattle(RoomPlayer player) => SwarmsController.Instance is not { } battle || battle.GetSwarmGroupByID(player.Actor) != null;

    public static bool IsPlayerInPause(RoomPlayer player) => player.Properties.Get(InPauseKey, false);
}
