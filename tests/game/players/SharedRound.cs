namespace Skirmora.Tests;

/// <summary>
/// A whole round of three players on one of the islands. Their lines fall silent now and then, also the master's just as it begins a contest; one
/// comes late, and the master may leave and come back. All of it follows from the seed.
/// </summary>
public sealed class SharedRound(int seed) : IDisposable
{
    /// <summary>Whoever has heard the others for so many seconds knows what they know, but for the news that are on their way.</summary>
    const double Calm = 5, NewsOnTheirWay = 2;

    /// <summary>So many seconds after the first one the last one knows that the round is over.</summary>
    const double LongestEnd = 25;

    const double LongestRound = 900;

    /// <summary>Who hears the others for less is cut off for longer than a room keeps a place.</summary>
    const double ShortestHearing = 2;

    readonly Battle battle = new();
    readonly Random random = new(seed);
    readonly List<Fighter> fighters = [];
    readonly Agreement agreement = new();
    readonly List<string> faults = [];

    /// <summary>Who came, went and fell silent, and when.</summary>
    readonly List<(double Time, string Text)> story = [];

    double start, calmSince, nextSilence, masterLeavesAt;

    double Now => battle.Now - start;

    public void Dispose() => battle.Dispose();

    /// <summary>Plays it. Wherever not all believe the same, a line tells who believed what and when.</summary>
    public IReadOnlyList<string> Play()
    {
        foreach (var name in (string[])["ANNA", "BO", "CLEO"])
            fighters.Add(Start(name));
        start = battle.Now;
        fighters[^1].SetsOutAt = Between(20, 250);
        nextSilence = Between(20, 60);
        masterLeavesAt = random.Next(2) == 0 ? Between(100, 400) : double.PositiveInfinity;
        while (!fighters.Exists(fighter => fighter.End.Count > 0))
        {
            if (Now > LongestRound)
                return [.. faults, Tell("the round never ends")];
            Live();
            Disturb();
            Compare();
        }
        CompareEnds();
        return faults;
    }

    double Between(double least, double most) => least + random.NextDouble() * (most - least);

    Fighter Start(string name)
    {
        battle.Delay = Between(0.02, 0.25);
        var player = battle.Start(name, isOnIslands: true, level: 12);
        var own = 3 * seed + fighters.Count;
        player.Do(() => Warrior.Prepare(own));
        return new(name, player);
    }

    /// <summary>Half a second passes.</summary>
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
                fighter.SetOut();
                Note($"{fighter.Name} sets out");
            }
            fighter.Act();
        }
    }

    /// <summary>By hand: lines break much more often, several at once.</summary>
    static readonly bool IsWild = ByHand.Read("WILD", 0) > 0;

    void Disturb()
    {
        if (IsWild)
        {
            foreach (var fighter in fighters.FindAll(fighter => fighter.IsFighting && Now > fighter.HearsAgainAt + 2 * ShortestHearing))
                if (random.Next(fighter.Client.Room.IsMaster ? 30 : 50) == 0)
                    Silence(fighter);
            if (Now > masterLeavesAt && fighters.Find(fighter => fighter.IsFighting && fighter.Hears && fighter.Client.Room.IsMaster) is { } gone && fighters.Count(fighter => fighter.IsFighting) > 1)
                Leave(gone);
            return;
        }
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

    /// <summary>The round is over for somebody, and soon for all who were in it.</summary>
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
