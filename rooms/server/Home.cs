namespace Skirmora.Rooms;

/// <summary>Everybody who plays from one address. They may be a whole school, or one person with many accounts.</summary>
/// <param name="address">Empty for the server's own machine, which only its owner uses. So nobody there has to share.</param>
sealed class Home(string address) : Usage
{
    public string Address { get; } = address;

    public bool IsOwn => Address == "";

    /// <summary>How many of the service's places they have.</summary>
    public int Places { get; set; }

    /// <summary>How much memory was taken up by what is kept for them when the service last looked.</summary>
    public long Memory { get; set; }

    /// <summary>The most that each of them may use without waiting. When all together use too much, that is an equal part for each.</summary>
    public double MostFor(double now) => IsOwn || At(now) < Limits.WorkOfHome ? Limits.Work : Math.Min(Limits.Work, (double)Limits.WorkOfHome / Places);
}
