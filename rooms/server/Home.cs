namespace Skirmora.Rooms;

/// <summary>Everybody who plays from one address. They may be a whole school, or one person with many accounts.</summary>
/// <param name="isOwn">Whether this is the server's own machine, which only its owner uses. So nobody there has to share.</param>
sealed class Home(bool isOwn) : Usage
{
    public bool IsOwn { get; } = isOwn;

    /// <summary>How many of the service's places they have.</summary>
    public int Places { get; set; }

    /// <summary>
    /// The most that each of them may use. It shrinks when all together use more than their share, so whoever uses the most has to go first.
    /// </summary>
    public double MostFor(double now) => IsOwn ? Limits.Work : Limits.Work * Math.Min(1, Math.Pow(Limits.WorkOfHome / At(now), 2));
}
