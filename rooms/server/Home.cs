namespace Skirmora.Rooms;

/// <summary>Everybody who plays from one address. They may be a whole school, or one person with many accounts.</summary>
sealed class Home(string address)
{
    public string Address { get; } = address;

    /// <summary>What the service has done for all of them together.</summary>
    public Usage Work { get; } = new();

    public int Connections { get; set; }

    /// <summary>
    /// The most work for each of them. It shrinks when all together use more than their share, so whoever uses the most has to go first. The server's own
    /// machine has no address here, and no limit, because only the server's owner uses it.
    /// </summary>
    public double MostWork(double now) =>
        Address == "" ? Limits.Work : Limits.Work * Math.Min(1, Math.Pow(Limits.WorkOfHome / Work.At(now), 2));
}
