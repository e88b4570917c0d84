namespace Skirmora.SwarmLogic;

/// <summary>Gives a bot's army its seat in the room. The name follows from the seat and the room's seed, so that all peers know it.</summary>
public sealed class SwarmGroupAIController : Component
{
    /// <summary>The first names on the list are for these bots, the rest for others.</summary>
    const int DrawnNames = 100;

    SwarmGroupController swarmGroupController = null!;

    /// <summary>The bot's place among the room's seats.</summary>
    public int UsedSlot { get; private set; }

    /// <summary>The army is a player's, led by a bot for now.</summary>
    public bool IsOfflinePlayerControlledByAi { get; private set; }

    /// <summary>The bot's name.</summary>
    public string BotPlayer
    {
        get;
        private set
        {
            field = value;
            swarmGroupController.UpdateGoPlayerName();
        }
    } = "";

    static CurrentRoom Room => Multiplayer.Client.Room;

    /// <summary>How the room's list names this bot.</summary>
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

    /// <summary>Binds the companion to an army that a bot leads from now on.</summary>
    public void ManualInit(SwarmGroupController sgc, bool isOfflinePlayerOverride)
    {
        IsOfflinePlayerControlledByAi = isOfflinePlayerOverride;
        if (sgc.GetPlayerName() is not "" and var name)
            BotPlayer = name;
    }

    /// <summary>A bot without a seat is about to go. It leaves the score table under the name that it has there.</summary>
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
        // Until the master's choice has come, the first free seat is the best guess.
        SitDown(Math.Max(0, RoomSeats.Find(RoomSeats.Free)));
        Replace(RoomSeats.Free, Own);
    }

    void SitDown(int seat)
    {
        UsedSlot = seat;
        if (!IsOfflinePlayerControlledByAi)
            BotPlayer = NameOf(seat);
    }

    /// <summary>The master alone seats the bots.</summary>
    static void Replace(string old, string with)
    {
        if (Room.IsMaster)
            RoomSeats.Replace(old, with);
    }

    static string NameOf(int seat)
    {
        var names = MatchRules.Now.BotNames;
        // A short list is used in order.
        return names.Count < DrawnNames ? names.ElementAtOrDefault(seat) ?? $"{seat}" : DrawNames(RoomSeed.NewDice())[seat];
    }

    /// <summary>The names of a room's bots, by their seats.</summary>
    public static List<string> DrawNames(Dice dice)
    {
        var names = new List<string>();
        while (names.Count < PlayerColors.Colors.Count)
            if (BotData.BotPlayers[dice.Int(0, DrawnNames)] is var name && !names.Contains(name))
                names.Add(name);
        return names;
    }
}
