namespace Skirmora.Rooms;

/// <summary>The masters and rooms that gave this player no fair battle. Random joins avoid them for a while.</summary>
sealed class Grudges(Func<double> clock)
{
    /// <summary>In seconds. Longer than a round, because the player may fight one somewhere else before looking for the next battle.</summary>
    const double Memory = 15 * 60;

    /// <summary>How many complaints about a master are excused as mistakes: armies that touch here may be apart in the master's game.</summary>
    const int HonestMistakes = 2;

    /// <summary>How many masters, and how many rooms, a random join can avoid.</summary>
    const int Most = 16;

    readonly List<(string Name, double Time)> complaints = [], rooms = [];

    /// <summary>The user ids of masters about whom this player has complained several times.</summary>
    public IReadOnlyList<string> Masters =>
        [.. Recent(complaints).GroupBy(name => name).Where(all => all.Count() > HonestMistakes).Select(all => all.Key).TakeLast(Most)];

    public IReadOnlyList<string> Rooms => [.. Recent(rooms).Distinct().TakeLast(Most)];

    IEnumerable<string> Recent(List<(string Name, double Time)> all)
    {
        all.RemoveAll(one => clock() > one.Time + Memory);
        return all.Select(one => one.Name);
    }

    /// <summary>Notes a complaint about a master. Repeating it at once doesn't count.</summary>
    public void Complain(string masterId)
    {
        if (!complaints.Exists(one => one.Name == masterId && clock() < one.Time + Timing.Complaint))
            complaints.Add((masterId, clock()));
    }

    public void Leave(string room) => rooms.Add((room, clock()));
}
