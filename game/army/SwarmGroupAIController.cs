namespace Skirmora.SwarmLogic;

/// <summary>
/// Gives a bot's army its seat in the room. The bot's name is derived from the seat and the room's seed, so it is the same on all peers.
/// </summary>
public sealed class SwarmGroupAIController : Component
{
    /// <summary>How many names at the start of the list can be chosen at random.</summary>
    const int DrawnNames = 100;

    SwarmGroupController swarmGroupController = null!;

    /// <summary>The number of the bot's seat in the room.</summary>
    public int UsedSlot { get; private set; }

    /// <summary>Whether the army belongs to a player, and the bot only leads it for now.</summary>
    public bool IsOfflinePlayerControlledByAi { get; private set; }

    /// <summary>The bot's name.</summary>
    public string BotPlayer
    {
        get;
        private set
        {
            LeaderboardController.Instance?.RenameBot(swarmGroupController.GetGroupID(), field, value);
            field = value;
            swarmGroupController.UpdateGoPlayerName();
        }
    } = "";

    static CurrentRoom Room => Multiplayer.Client.Room;

    /// <summary>This bot's entry in the room's list of seats.</summary>
    string Own => $"{-Object.Get<NetworkView>()!.Shared.Id}";

    protected override void Created() => swarmGroupController = Object.Get<SwarmGroupController>()!;

    protected override void Activated()
    {
        Hear(Multiplayer.OnPropertyChanged, HandleOnPropertyChanged);
        TakeSeat();
    }

    protected override void Deactivated()
    {
        if (Room.IsJoined)
            Replace(Own, RoomSeats.Free);
    }

    /// <summary>Called when a bot takes charge of the army. If the army already has a name, the bot adopts it.</summary>
    public void ManualInit(SwarmGroupController sgc, bool isOfflinePlayerOverride)
    {
        IsOfflinePlayerControlledByAi = isOfflinePlayerOverride;
        if (sgc.GetPlayerName() is not "" and var name)
            BotPlayer = name;
    }

    /// <summary>
    /// Takes the seat that the master has assigned. A bot that has lost its seat keeps its name until it is removed from the score table.
    /// </summary>
    void HandleOnPropertyChanged(string key)
    {
        if (key == RoomSeats.Key && RoomSeats.Find(Own) is >= 0 and var seat)
            SitDown(seat);
    }

    void TakeSeat()
    {
        if (RoomSeats.Find(Own) is >= 0 and var seat)
        {
            SitDown(seat);
            return;
        }
        // Until the master assigns a seat, the first free one is the best guess.
        SitDown(Math.Max(0, RoomSeats.Find(RoomSeats.Free)));
        Replace(RoomSeats.Free, Own);
    }

    void SitDown(int seat)
    {
        UsedSlot = seat;
        if (!IsOfflinePlayerControlledByAi)
            BotPlayer = NameOf(seat);
    }

    /// <summary>Replaces an entry in the list of seats, if this peer is the master.</summary>
    static void Replace(string old, string with)
    {
        if (Room.IsMaster)
            RoomSeats.Replace(old, with);
    }

    static string NameOf(int seat)
    {
        var names = MatchRules.Now.BotNames;
        // Names from a short list are assigned in order.
        return names.Count < DrawnNames ? names.ElementAtOrDefault(seat) ?? $"{seat}" : DrawNames(RoomSeed.NewDice())[seat];
    }

    /// <summary>Chooses random names for a room's bots, one per seat.</summary>
    public static List<string> DrawNames(Dice dice)
    {
        var names = new List<string>();
        while (names.Count < PlayerColors.Colors.Count)
            if (BotData.BotPlayers[dice.Int(0, DrawnNames)] is var name && !names.Contains(name))
                names.Add(name);
        return names;
    }
}
