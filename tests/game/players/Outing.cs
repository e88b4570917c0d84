using System.Text.Json.Nodes;

namespace Skirmora.Tests;

/// <summary>
/// Five friends who set out within some seconds, each by "BATTLE!", "INVITE", "JOIN" or an accepted invitation. The seed decides who does what and when, and
/// whether their connections are bad.
/// </summary>
public sealed class Outing(int seed) : IDisposable
{
    /// <summary>They all want to set out within this many seconds at most.</summary>
    const double LongestDawdling = 6;

    /// <summary>How many seconds after the last press they must be together, on good and on bad connections.</summary>
    const double Patience = 15, PatienceOnBadLines = 30;

    const double Step = 0.1;

    static readonly string[] Names = ["ANNA", "BO", "CLEO", "DAG", "EVA"];

    readonly Battle battle = new();
    readonly Random random = new(seed);
    readonly List<Companion> friends = [];

    /// <summary>Who pressed what, and when.</summary>
    readonly List<string> story = [], rooms = [];
    double start, dawdling;

    bool IsBad => seed % 2 == 1;

    double Now => battle.Now - start;

    public void Dispose() => battle.Dispose();

    /// <summary>Returns one line for each friend who ends up alone or in the wrong battle.</summary>
    public IReadOnlyList<string> Play()
    {
        foreach (var name in Names)
            friends.Add(Start(name));
        battle.Until(() => friends.TrueForAll(static friend => friend.Player.Ask(static () => FriendsController.Instance!.GetFriends().Count) == Names.Length - 1));
        battle.Wait(2);
        (start, dawdling) = (battle.Now, Between(0.2, LongestDawdling));
        foreach (var friend in friends)
        {
            friend.SetsOutAt = Between(0, dawdling);
            friend.Way = random.Next(4);
            if (friend.Way is 1 or 3)
                friend.Player.Do(static () => MainUIController.Instance!.OpenScreen(GameScreen.Clan));
        }
        var last = 0.0;
        for (; friends.Exists(static friend => !friend.HasSetOut) || Now < last + (IsBad ? PatienceOnBadLines : Patience); battle.Wait(Step))
        {
            foreach (var friend in friends)
            {
                Follow(friend);
                if (IsBad)
                    Disturb(friend);
                if (!friend.HasSetOut && Now > friend.SetsOutAt && SetOut(friend))
                    last = Now;
            }
        }
        return [.. FindFaults().Select(fault => $"seed {seed}: {fault} ({string.Join(", ", story)})")];
    }

    /// <summary>Notes when a friend enters or leaves a room.</summary>
    void Follow(Companion friend)
    {
        var place = !friend.Room.IsJoined ? "no room" : $"room {NumberOf(friend.Room.Name)}{(friend.Player.Ask(static () => TimeController.HasRoundBegun) ? ", begun" : "")}";
        if (place == friend.Place)
            return;
        friend.Place = place;
        story.Add($"{friend.Name} is in {place} at {Now:0.0}");
    }

    int NumberOf(string room)
    {
        if (!rooms.Contains(room))
            rooms.Add(room);
        return rooms.IndexOf(room) + 1;
    }

    Companion Start(string name)
    {
        battle.Delay = IsBad ? Between(0.05, 0.3) : Between(0.01, 0.08);
        var player = battle.Start(name);
        var friend = new Companion(name, IdOf(name), player);
        player.Cable.Open = _ => new LocalConnection(battle.Service, friend.Id);
        player.Client.Regions = [new Region("here", player.Cable.Connect) { Address = new(Comrade.Server) }];
        battle.Service.FriendsOf = (_, tell) => tell(Names.Select(IdOf).ToHashSet());
        Func<string, string, string?> answer = (request, to) => Answer(friend, request, to);
        player.Do(() => Comrade.Prepare(answer));
        return friend;
    }

    /// <summary>Answers a web request as the server would; null if the connection is broken.</summary>
    string? Answer(Companion asker, string request, string to)
    {
        if (asker.Player.Cable.IsCut)
            return null;
        var data = new JsonObject { ["user"] = Describe(asker.Name) };
        if (request.EndsWith("friendships"))
            data["friendships"] = new JsonArray([.. from name in Names where name != asker.Name select new JsonObject { ["id"] = IdOf(name), ["state"] = 1, ["user"] = Describe(name) }]);
        else if (request == "POST /pushes" && battle.Service.RoomOf(asker.Id) is { } room)
            battle.Service.Tell(to, new News(News.Invitation, asker.FullName, room));
        return new JsonObject { ["data"] = data }.ToJsonString();
    }

    static string IdOf(string name) => $"{1001 + Array.IndexOf(Names, name)}";

    static JsonObject Describe(string name) => new() { ["multiplayer_id"] = IdOf(name), ["name"] = $"{name}_{IdOf(name)}" };

    double Between(double least, double most) => least + random.NextDouble() * (most - least);

    void Disturb(Companion friend)
    {
        var cable = friend.Player.Cable;
        if (cable.IsCut && Now > friend.HearsAgainAt)
            cable.IsCut = false;
        else if (Now < LongestDawdling + 10 && Now > friend.HearsAgainAt + 2 && random.Next(80) == 0)
        {
            (cable.IsCut, friend.HearsAgainAt) = (true, Now + Between(0.3, 4));
            story.Add($"{friend.Name} is cut off from {Now:0.0} to {friend.HearsAgainAt:0.0}");
        }
    }

    bool SetOut(Companion friend)
    {
        // Whoever waits for an invitation gives up after a while.
        var choice = random.Next(Names.Length - 1);
        var deed = friend.Way switch
        {
            1 or 3 => friend.Player.Ask(() => Comrade.PressFriend(choice)),
            2 => friend.Player.Ask(static () => Comrade.Accept()),
            _ => "",
        };
        if (deed == "" && friend.Way > 0 && Now < LongestDawdling + 2)
            return false;
        if (deed == "")
            friend.Player.Do(static () => NetworkController.Instance!.StartBattle());
        else
            friend.Wanted = friends.Find(other => deed.Contains(other.Name));
        story.Add($"{friend.Name} presses {(deed == "" ? "BATTLE!" : deed)} at {Now:0.0}");
        return friend.HasSetOut = true;
    }

    IEnumerable<string> FindFaults()
    {
        foreach (var friend in friends)
        {
            var room = friend.Room;
            if (!room.IsJoined)
                yield return $"{friend.Name} isn't in a battle";
            else if (room.Players.Count == 1 && friends.Exists(other => other != friend && other.Room.IsJoined && other.Room.Players.Count < other.Room.MaxPlayers))
                yield return $"{friend.Name} is alone";
            if (friend.Wanted is { } wanted && wanted.Room.Name != room.Name)
                yield return $"{friend.Name} isn't with {wanted.Name}";
        }
        if (friends.Select(static friend => friend.Room.Name).Distinct().Count() > 1)
            yield return "they aren't all together: " + string.Join(" | ", friends.GroupBy(static friend => friend.Room.Name).Select(static room => string.Join(" ", room.Select(static friend => friend.Name))));
    }

    sealed record Companion(string Name, string Id, GamePlayer Player)
    {
        public string FullName => $"{Name}_{Id}";
        public int Way { get; set; }
        public string Place { get; set; } = "no room";
        public double SetsOutAt { get; set; }
        public bool HasSetOut { get; set; }
        public double HearsAgainAt { get; set; }

        /// <summary>The friend whom the player has invited or followed.</summary>
        public Companion? Wanted { get; set; }
        public CurrentRoom Room { get; } = Player.Client.Room;
    }
}
