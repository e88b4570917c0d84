namespace Skirmora.Rooms;

/// <summary>
/// Masters that this player has complained about or whose battles they have given up, and rooms that had no battle to join. Random joins avoid them for a
/// while.
/// </summary>
/// <param name="isFriend">Whether the user with this id is a friend, whom nobody avoids.</param>
sealed class Grudges(Func<double> clock, Func<string, bool> isFriend)
{
    /// <summary>
    /// How many seconds complaints and rooms are remembered. Longer than a round, because the player may play one in another room before looking for
    /// a battle again.
    /// </summary>
    const double Memory = 15 * 60;

    /// <summary>
    /// How many complaints about a master are excused as mistakes: armies that touch on this machine may be apart on the master's, and a player may have to leave.
    /// </summary>
    const int HonestMistakes = 2;

    /// <summary>
    /// After this many rooms without a battle in as many seconds, the player stops looking for others. Each can take twenty seconds to recognize.
    /// </summary>
    const int MostDetours = 5, SecondsOfDetours = 120;

    /// <summary>How many masters, and how many rooms, a random join can avoid.</summary>
    const int Most = 16;

    readonly List<(string Name, double Time)> complaints = [], rooms = [];

    /// <summary>The user ids of masters about whom this player has complained several times.</summary>
    public IReadOnlyList<string> Masters =>
        [.. Recent(complaints).GroupBy(id => id).Where(all => all.Count() > HonestMistakes && !isFriend(all.Key)).Select(all => all.Key).TakeLast(Most)];

    public IReadOnlyList<string> Rooms => [.. Recent(rooms).Distinct().TakeLast(Most)];

    /// <summary>Whether a random join may still lead to a battle, as far as the last ones tell.</summary>
    public bool MayFindBattle => rooms.Count(room => clock() < room.Time + SecondsOfDetours) < MostDetours;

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

    /// <summary>Records a room without a battle. That is as bad as two complaints about its master, who may go on opening such rooms.</summary>
    public void Leave(string room, string masterId)
    {
        rooms.Add((room, clock()));
        complaints.AddRange([(masterId, clock()), (masterId, clock())]);
    }
}
