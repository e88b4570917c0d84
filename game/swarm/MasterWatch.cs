namespace Skirmora.SwarmLogic;

/// <summary>Notices if the room's master doesn't decide any fights when armies clash.</summary>
public sealed class MasterWatch
{
    /// <summary>
    /// One contact may look different to the master. It only counts if armies still touch after this many seconds without a decision.
    /// </summary>
    const float Patience = 10;

    /// <summary>After this many seconds everybody knows what the master has said, and where armies are.</summary>
    const float LongestDelay = 2;

    double decidedAt = double.NegativeInfinity;
    double undecidedSince = double.PositiveInfinity;
    double undecidedAgain = double.PositiveInfinity;
    (SwarmController One, SwarmController Other)? latest;

    /// <summary>Two swarms begin to touch, so the master must make them fight.</summary>
    public void AwaitFight(SwarmController one, SwarmController other)
    {
        // The master may have seen this contact earlier.
        if (Time.Now < decidedAt + LongestDelay)
            return;
        latest = (one, other);
        undecidedSince = Math.Min(undecidedSince, Time.Now);
        Insist();
    }

    void Insist()
    {
        if (Time.Now >= undecidedSince + Patience)
            undecidedAgain = Math.Min(undecidedAgain, Time.Now);
    }

    /// <summary>The master has decided a fight, or there is a new master.</summary>
    public void BeginAnew()
    {
        decidedAt = Time.Now;
        undecidedSince = undecidedAgain = double.PositiveInfinity;
        latest = null;
    }

    /// <summary>Called in every physics step.</summary>
    public void Step()
    {
        // A peer that is cut off sees armies meet that are really elsewhere by now.
        if (Multiplayer.Client.Room.IsBehind)
            BeginAnew();
        // Swarms that keep touching don't begin a new contact.
        if (latest is var (one, other) && SwarmsController.Touch(one, other))
            Insist();
        if (Time.Now < undecidedAgain + LongestDelay)
            return;
        undecidedAgain = double.PositiveInfinity;
        // They may have just brushed past each other, or one of them can't be harmed any more.
        if (latest is var (a, b) && SwarmsController.Touch(a, b) && CanBeHarmed(a) && CanBeHarmed(b))
            Multiplayer.Client.Room.ReportMaster();
    }

    static bool CanBeHarmed(SwarmController swarm) => swarm is { IsVulnerable: true, ShieldCount: 0 };
}
