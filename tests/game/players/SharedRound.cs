namespace Skirmora.Tests;

/// <summary>
/// Whole rounds of three players on the islands. Their connections fall silent now and then, even the master's just before a contest starts.
/// One player joins late, and the master may leave and come back. The seed decides everything.
/// </summary>
/// <param name="isWild">
/// Connections break much more often, several at once. The first player begins alone, and the others join while that player is silent and
/// can't tell them the state of the battle.
/// </param>
public sealed class SharedRound(int seed, bool isWild) : IDisposable
{
    /// <summary>
    /// How many seconds all connections must have worked before the players are compared, and how many seconds a difference may then last.
    /// </summary>
    const double Calm = 5, NewsOnTheirWay = 2;

    /// <summary>Once the round has ended for one player, it must end for all within this many seconds.</summary>
    const double LongestEnd = 25;

    const double LongestRound = 900;

    /// <summary>A player with this start time goes into battle shortly after the master's connection has been cut.</summary>
    const double OnceTheMasterIsSilent = double.MaxValue;

    /// <summary>
    /// The shortest time in seconds between two silences. With less, the room would take both for one long silence and remove the player.
    /// </summary>
    const double ShortestHearing = 2;

    readonly Battle battle = new();
    readonly Random random = new(seed);
    readonly List<Fighter> fighters = [];
    readonly Agreement agreement = new();
    readonly List<string> faults = [];

    /// <summary>Who joined, left and fell silent, and when.</summary>
    readonly List<(double Time, string Text)> story = [];

    double start, calmSince, nextSilence, masterLeavesAt;

    double Now => battle.Now - start;

    public void Dispose() => battle.Dispose();

    /// <summary>Plays one round after another with the same players. Returns one line per problem, with what happened just before it.</summary>
    public IReadOnlyList<string> Play(int rounds)
    {
        foreach (var name in (string[])["ANNA", "BO", "CLEO"])
            fighters.Add(Start(name));
        for (; rounds > 0 && faults.Count == 0; rounds--)
        {
            PlayRound();
            if (rounds > 1)
                GoHome();
        }
        return faults;
    }

    void PlayRound()
    {
        start = battle.Now;
        fighters.ForEach(static fighter => fighter.SetsOutAt = 0);
        fighters[^1].SetsOutAt = Between(20, 250);
        nextSilence = Between(20, 60);
        masterLeavesAt = random.Next(2) == 0 ? Between(100, 400) : double.PositiveInfinity;
        if (isWild)
            fighters[1].SetsOutAt = fighters[2].SetsOutAt = OnceTheMasterIsSilent;
        while (!fighters.Exists(static fighter => fighter.End.Count > 0))
        {
            if (Now > LongestRound)
            {
                faults.Add(Tell("the round never ends"));
                return;
            }
            Live();
            if (isWild)
                DisturbOften();
            else
                Disturb();
            Compare();
        }
        FindUnseen();
        CompareEnds();
    }

    void FindUnseen()
    {
        foreach (var subject in fighters.SelectMany(static fighter => fighter.FindUnseen()).Distinct())
            faults.Add($"nobody compares what the master tells about \"{subject}\": Witness needs a line for it");
    }

    /// <summary>Takes everybody back to the main screen, with working connections.</summary>
    void GoHome()
    {
        story.Clear();
        agreement.LookAway();
        fighters.ForEach(static fighter => fighter.HearsAgainAt = 0);
        battle.Until(() => fighters.TrueForAll(static fighter => fighter.GoHome()));
        battle.Wait(2);
    }

    double Between(double least, double most) => least + random.NextDouble() * (most - least);

    Fighter Start(string name)
    {
        battle.Delay = Between(0.02, 0.25);
        var player = battle.Start(name, isOnIslands: true, level: 12);
        var own = 3 * seed + fighters.Count;
        player.Do(() => Warrior.Prepare(own));
        var properties = player.Client.Room.Properties;
        properties.Changed += key =>
        {
            if (!properties.All.ContainsKey(key))
                faults.Add(Tell($"a new master has deleted the room's \"{key}\": Facts or Changing in NetworkController needs it"));
        };
        return new(name, player);
    }

    /// <summary>Lets half a second pass, and then lets each player do what is due.</summary>
    void Live()
    {
        battle.Wait(0.5);
        foreach (var fighter in fighters)
        {
            if (fighter.IsSilent && Now > fighter.HearsAgainAt)
            {
                fighter.IsSilent = false;
                Note($"{fighter.Name} hears again");
            }
            if (Now > fighter.SetsOutAt)
            {
                fighter.SetsOutAt = double.PositiveInfinity;
                fighter.SetOut(FindHiddenRoom(fighter));
                Note($"{fighter.Name} sets out");
            }
            fighter.Act();
        }
    }

    /// <summary>
    /// The friends' room, if looking for any battle may not lead there: strangers aren't sent into a round that is nearly won. It may become that
    /// while a player is still on the way, so whoever has left the friends' room returns to it by its name.
    /// </summary>
    string? FindHiddenRoom(Fighter fighter) =>
        fighters.Select(static friend => friend.Client.Room)
            .FirstOrDefault(room => room.IsJoined && (!room.IsVisible || room.Name == fighter.Client.Room.Name))?.Name;

    void DisturbOften()
    {
        foreach (var fighter in fighters)
            if (fighter.IsFighting && Now > fighter.HearsAgainAt + 2 * ShortestHearing && random.Next(fighter.Client.Room.IsMaster ? 30 : 50) == 0)
                Silence(fighter);
        var all = fighters.FindAll(static fighter => fighter.IsFighting);
        if (Now > masterLeavesAt && all.Count > 1 && all.Find(static fighter => fighter.Hears && fighter.Client.Room.IsMaster) is { } master)
            Leave(master);
    }

    void Disturb()
    {
        if (fighters.Exists(fighter => Now < fighter.HearsAgainAt + ShortestHearing))
            return;
        var all = fighters.FindAll(fighter => fighter.IsFighting);
        if (all.Count > 1 && all.Find(fighter => fighter.Client.Room.IsMaster) is { } master)
        {
            if (Now > masterLeavesAt)
                Leave(master);
            else if (master.IsPauseOver && random.Next(4) == 0)
                Silence(master);
            else if (Now > nextSilence)
                Silence(all[random.Next(all.Count)]);
        }
    }

    void Leave(Fighter master)
    {
        masterLeavesAt = double.PositiveInfinity;
        master.Leave();
        master.SetsOutAt = Now + Between(10, 60);
        Note($"{master.Name} leaves as master");
    }

    void Silence(Fighter fighter)
    {
        if (fighter.Client.Room.IsMaster && fighters.Find(static friend => friend.SetsOutAt == OnceTheMasterIsSilent) is { } next)
            next.SetsOutAt = Now + Between(0.5, 5);
        fighter.IsSilent = true;
        fighter.HearsAgainAt = Now + Between(1, 14);
        nextSilence = fighter.HearsAgainAt + Between(10, 80);
        Note($"{fighter.Name} is cut off{(fighter.Client.Room.IsMaster ? " as master" : "")}");
    }

    void Compare()
    {
        var all = fighters.FindAll(fighter => fighter.Client.Room.IsJoined);
        if (!all.TrueForAll(fighter => fighter.Hears && fighter.IsFighting))
            calmSince = Now;
        if (Now < calmSince + Calm)
            agreement.LookAway();
        else
            Judge(agreement, NewsOnTheirWay, all.ToDictionary(fighter => fighter.Name, fighter => fighter.See()));
    }

    /// <summary>Once the round is over for one player, it must soon be over for everybody.</summary>
    void CompareEnds()
    {
        var all = fighters.FindAll(fighter => fighter.IsFighting || fighter.End.Count > 0);
        Note("the round is over");
        for (var end = Now + LongestEnd; Now < end && all.Exists(fighter => fighter.End.Count == 0);)
            Live();
        Judge(new Agreement(), patience: 0, all.ToDictionary(fighter => fighter.Name, fighter => fighter.End));
    }

    void Judge(Agreement agreement, double patience, IReadOnlyDictionary<string, Dictionary<string, string>> views) =>
        faults.AddRange(agreement.FindDifferences(Now, patience, views).Select(Tell));

    void Note(string text) => story.Add((Now, text));

    string Tell(string fault) =>
        $"seed {seed}, {Now:0} s: {fault} ({string.Join(", ", story.Where(news => news.Time > Now - 100).Select(news => $"{news.Text} at {news.Time:0}"))})";
}
