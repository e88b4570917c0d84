namespace Skirmora.Rooms;

/// <summary>Masters and rooms in which a player found no fair battle. For a while chance doesn't lead there again.</summary>
sealed class Grudges(Func<double> clock)
{
    /// <summary>Longer than a round: the player may fight one elsewhere before it looks for the next battle.</summary>
    const double Memory = 15 * 60;

    /// <summary>Complaints about one master that may be mistakes, as a contact can look different to it.</summary>
    const int HonestMistakes = 2;

    /// <summary>How many masters, and how many rooms, a request for a battle names.</summary>
    const int Most = 16;

    readonly List<(string Name, double Time)> complaints = [], rooms = [];

    /// <summary>The user ids of masters who have earned complaints again and again.</summary>
    public IReadOnlyList<string> Masters =>
        [.. Recent(complaints).GroupBy(name => name).Where(all => all.Count() > HonestMistakes).Select(all => all.Key).TakeLast(Most)];

    public IReadOnlyList<string> Rooms => [.. Recent(rooms).Distinct().TakeLast(Most)];

    IEnumerable<string> Recent(List<(string Name, double Time)> all)
    {
        all.RemoveAll(one => clock() > one.Time + Memory);
        return all.Select(one => one.Name);
    }

    /// <summary>A master isn't what it should be. What is said again at once is the same complaint.</summary>
    public void Complain(string masterId)
    {
        if (!complaints.Exists(one => one.Name == masterId && clock() < one.Time + Timing.Complaint))
            complaints.Add((masterId, clock()));
    }

    public void Leave(string room) => rooms.Add((room, clock()));
}
