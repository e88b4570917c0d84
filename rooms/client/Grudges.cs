namespace Skirmora.Rooms;

/// <summary>Masters that this player has complained about, and rooms that had no battle to join. Random joins avoid them for a while.</summary>
sealed class Grudges(Func<double> clock)
{
    /// <summary>
    /// How many seconds complaints and rooms are remembered. Longer than a round, because the player may play one in another room before looking for
    /// a battle again.
    /// </summary>
    const double Memory = 15 * 60;

    /// <summary>How many complaints about a master are excused as mistakes: armies that touch on this machine may be apart on the master's.</summary>
    const int HonestMistakes = 2;

    /// <summary>How many rooms without a battle are excused for each master.</summary>
    const int HonestFailures = 1;

    /// <summary>How many masters, and how many rooms, a random join can avoid.</summary>
    const int Most = 16;

    readonly List<(string Name, double Time)> complaints = [], rooms = [], hosts = [];

    /// <summary>The user ids of masters about whom this player has complained several times, or who had several rooms without a battle.</summary>
    public IReadOnlyList<string> Masters => [.. Repeated(complaints, HonestMistakes).Union(Repeated(hosts, HonestFailures)).TakeLast(Most)];

    public IReadOnlyList<string> Rooms => [.. Recent(rooms).Distinct().TakeLast(Most)];

    IEnumerable<string> Repeated(List<(string Name, double Time)> all, int excused) =>
        Recent(all).GroupBy(name => name).Where(same => same.Count() > excused).Select(same => same.Key);

    IEnumerable<string> Recent(List<(string Name, double Time)> all)
    {
        all.RemoveAll(one => clock() > one.Time + Memory);
        return all.Select(one => one.Name);
    }

    /// <summary>Records a complaint about a master. Another one shortly afterwards isn't counted.</summary>
    public void Complain(string masterId)
    {
        if (!complaints.Exists(one => one.Name == masterId && clock() < one.Time + Timing.Complaint))
            complaints.Add((masterId, clock()));
    }

    public void Leave(string room, string masterId)
    {
        rooms.Add((room, clock()));
        hosts.Add((masterId, clock()));
    }
}
