namespace Skirmora.SwarmLogic;

/// <summary>Notices when the room's master lets armies clash and decides none of their fights.</summary>
public sealed class MasterWatch
{
    /// <summary>One contact may look different to the master. So long after it, there must still be one.</summary>
    const float Patience = 10;

    /// <summary>What the master says, and where armies are, is known everywhere after so long.</summary>
    const float LongestWay = 2;

    double decidedAt = double.NegativeInfinity;
    double undecidedSince = double.PositiveInfinity;
    double undecidedAgain = double.PositiveInfinity;
    (SwarmController One, SwarmController Other)? latest;

    /// <summary>Two swarms begin to touch, so that the master must let them fight.</summary>
    public void AwaitFight(SwarmController one, SwarmController other)
    {
        // The master may have seen this contact sooner.
        if (Time.Now < decidedAt + LongestWay)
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

    /// <summary>The master has decided something, or there is another one.</summary>
    public void BeginAnew()
    {
        decidedAt = Time.Now;
        undecidedSince = undecidedAgain = double.PositiveInfinity;
        latest = null;
    }

    /// <summary>Called in every physics step.</summary>
    public void Step()
    {
        // Who hears nothing sees armies meet that are elsewhere.
        if (Multiplayer.Client.Room.IsBehind)
            BeginAnew();
        // Who stands in an enemy doesn't begin to touch him again.
        if (latest is var (one, other) && SwarmsController.Touch(one, other))
            Insist();
        if (Time.Now < undecidedAgain + LongestWay)
            return;
        undecidedAgain = double.PositiveInfinity;
        // They may only have brushed past each other, or one of them can't be harmed any more.
        if (latest is var (a, b) && SwarmsController.Touch(a, b) && CanBeHarmed(a) && CanBeHarmed(b))
            Multiplayer.Client.Room.ReportMaster();
    }

    static bool CanBeHarmed(SwarmController swarm) => swarm is { IsVulnerable: true, ShieldCount: 0 };
}
