using System.Text.Json.Nodes;

namespace Skirmora.Tests;

/// <summary>
/// Five friends who set out within some seconds, each by "BATTLE!", "INVITE", "JOIN" or an accepted invitation. The seed decides who does what and
/// when. Connections are good if it is even; otherwise they are slow, and break now and then.
/// </summary>
public sealed class Outing(int seed) : IDisposable
{
    enum Way
    {
        PressBattle,
        PressFriend,
        AwaitInvitation,
    }

    /// <summary>They all set out within this many seconds. Whoever can't do as planned by then presses "BATTLE!".</summary>
    const double LongestDawdling = 6, LastCall = 8;

    /// <summary>How many seconds after the last of them has set out they must be together, on good and on bad connections.</summary>
    const double Patience = 15, PatienceWithLines = 30;

    /// <summary>The longest silence of a bad connection, and the shortest time until the next one.</summary>
    const double LongestSilence = 4, ShortestHearing = 2;

    const double Step = 0.1;

    static readonly string[] Names = ["ANNA", "BO", "CLEO", "DAG", "EVA"];

    readonly Battle battle = new();
    readonly Random random = new(seed);
    readonly List<Companion> friends = [];

    /// <summary>What happened to whom, and when.</summary>
    readonly List<string> story = [];
    readonly List<string> rooms = [];
    double start;

    bool HasBadLines => seed % 2 == 1;

    double Now => battle.Now - start;

    public void Dispose() => battle.Dispose();

    /// <summary>Returns one line for each friend who ends up alone or in the wrong battle, with everything that happened before.</summary>
    public IReadOnlyList<string> Play()
    {
        battle.Service.FriendsOf = (_, tell) => tell(Names.Select(IdOf).ToHashSet());
        foreach (var name in Names)
            friends.Add(Start(name));
        battle.Until(() => friends.TrueForAll(static friend => friend.Player.Ask(static () => FriendsController.Instance!.GetFriends().Count) == Names.Length - 1));
        MakePlans();
        battle.Wait(2);
        start = battle.Now;
        for (var end = double.PositiveInfinity; Now < end; battle.Wait(Step))
        {
            foreach (var friend in friends)
            {
                Watch(friend);
                if (HasBadLines)
                    Disturb(friend);
                if (!friend.HasSetOut && Now > friend.SetsOutAt && SetOut(friend) && friends.TrueForAll(static friend => friend.HasSetOut))
                    end = Now + (HasBadLines ? PatienceWithLines : Patience);
            }
        }
        return [.. FindFaults().Select(fault => $"seed {seed}: {fault} ({string.Join(", ", story)})")];
    }

    Companion Start(string name)
    {
        battle.Delay = HasBadLines ? Between(0.05, 0.3) : Between(0.01, 0.08);
        var player = battle.Start(name);
        var friend = new Companion(name, player);
        player.Cable.Open = _ => new LocalConnection(battle.Service, IdOf(name));
        player.Client.Regions = [new Region("here", player.Cable.Connect) { Address = new(Comrade.Server) }];
        Func<string, string, string?> answer = (request, to) => player.Cable.IsCut ? null : Answer(name, request, to);
        player.Do(() => Comrade.Prepare(answer));
        return friend;
    }

    static string IdOf(string name) => $"{1001 + Array.IndexOf(Names, name)}";

    static JsonObject Describe(string name) => new() { ["multiplayer_id"] = IdOf(name), ["name"] = $"{name}_{IdOf(name)}" };

    /// <summary>Answers a web request as the server would.</summary>
    string Answer(string asker, string request, string to)
    {
        var data = new JsonObject { ["user"] = Describe(asker) };
        if (request.EndsWith("friendships"))
            data["friendships"] = new JsonArray([.. Names.Where(name => name != asker).Select(name => new JsonObject { ["id"] = IdOf(name), ["user"] = Describe(name) })]);
        else if (request == "POST /pushes" && battle.Service.RoomOf(IdOf(asker)) is { } room)
            battle.Service.Tell(to, new News(News.Invitation, $"{asker}_{IdOf(asker)}", room));
        return new JsonObject { ["data"] = data }.ToJsonString();
    }

    double Between(double least, double most) => least + random.NextDouble() * (most - least);

    void MakePlans()
    {
        var dawdling = Between(0.2, LongestDawdling);
        foreach (var friend in friends)
        {
            friend.SetsOutAt = Between(0, dawdling);
            // Half of them look at the list of friends.
            friend.Way = random.Next(4) switch { 0 => Way.PressBattle, 1 => Way.AwaitInvitation, _ => Way.PressFriend };
            if (friend.Way == Way.PressFriend)
                friend.Player.Do(static () => MainUIController.Instance!.OpenScreen(GameScreen.Clan));
        }
    }

    /// <summary>Does what the friend has planned, unless that isn't possible yet.</summary>
    bool SetOut(Companion friend)
    {
        var choice = random.Next(Names.Length - 1);
        var pressed = friend.Way switch
        {
            Way.PressFriend => friend.Player.Ask(() => Comrade.PressFriend(choice)),
            Way.AwaitInvitation => friend.Player.Ask(Comrade.AcceptInvitation),
            _ => "",
        };
        if (pressed != "")
            friend.Wanted = friends.Find(other => pressed.Contains(other.Name));
        else if (friend.Way == Way.PressBattle || Now > LastCall)
            friend.Player.Do(static () => NetworkController.Instance!.StartBattle());
        else
            return false;
        Note($"{friend.Name} presses {(pressed == "" ? "BATTLE!" : pressed)}");
        return friend.HasSetOut = true;
    }

    void Disturb(Companion friend)
    {
        var cable = friend.Player.Cable;
        if (cable.IsCut && Now > friend.HearsAgainAt)
        {
            cable.IsCut = false;
            Note($"{friend.Name} hears again");
        }
        else if (Now < LastCall + LongestSilence && Now > friend.HearsAgainAt + ShortestHearing && random.Next(80) == 0)
        {
            (cable.IsCut, friend.HearsAgainAt) = (true, Now + Between(0.3, LongestSilence));
            Note($"{friend.Name} is cut off");
        }
    }

    /// <summary>Notes where the friend is.</summary>
    void Watch(Companion friend)
    {
        if (friend.Room.IsJoined && !rooms.Contains(friend.Room.Name))
            rooms.Add(friend.Room.Name);
        var place = !friend.Room.IsJoined ? "on the way"
            : $"in {(friend.Player.Ask(static () => TimeController.HasRoundBegun) ? "battle" : "room")} {rooms.IndexOf(friend.Room.Name) + 1}";
        if (place != friend.Place)
            Note($"{friend.Name} is {friend.Place = place}");
    }

    void Note(string text) => story.Add($"{text} at {Now:0.0}");

    IEnumerable<string> FindFaults()
    {
        foreach (var friend in friends)
        {
            if (!friend.Room.IsJoined)
                yield return $"{friend.Name} isn't in a battle";
            else if (friend.Room.Players.Count == 1 && friends.Exists(other => other != friend && other.Room.Players.Count < other.Room.MaxPlayers))
                yield return $"{friend.Name} is alone";
            else if (friend.Wanted is { } wanted && wanted.Room.Name != friend.Room.Name)
                yield return $"{friend.Name} isn't with {wanted.Name}";
        }
        if (friends.DistinctBy(static friend => friend.Room.Name).Count() > 1)
            yield return "they aren't all together";
    }

    sealed record Companion(string Name, GamePlayer Player)
    {
        public CurrentRoom Room { get; } = Player.Client.Room;
        public Way Way { get; set; }
        public double SetsOutAt { get; set; }
        public bool HasSetOut { get; set; }

        /// <summary>When the broken connection works again.</summary>
        public double HearsAgainAt { get; set; }

        /// <summary>Where the friend was last seen.</summary>
        public string Place { get; set; } = "on the way";

        /// <summary>Whom this player has invited or followed.</summary>
        public Companion? Wanted { get; set; }
    }
}
