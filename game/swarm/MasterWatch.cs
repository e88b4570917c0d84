namespace Skirmora.SwarmLogic;

/// <summary>Reports the room's master if it doesn't decide any fights when armies clash.</summary>
public sealed class MasterWatch
{
    /// <summary>
    /// The master is reported if it decides nothing for this many seconds and armies still touch. Short contacts aren't enough, because the master's
    /// peer may not have seen them.
    /// </summary>
    const float Patience = 10;

    /// <summary>The longest delay, in seconds, of the master's messages and of armies' positions.</summary>
    const float LongestDelay = 2;

    /// <summary>
    /// How many seconds the master then still has before the complaint. This is long enough for the room to replace a master whose connection has just
    /// broken.
    /// </summary>
    const float LastChance = 4;

    double decidedAt = double.NegativeInfinity;
    double undecidedSince = double.PositiveInfinity;
    double undecidedAgain = double.PositiveInfinity;
    (SwarmController One, SwarmController Other)? latest;

    /// <summary>Called when two swarms begin to touch and the master should make them fight.</summary>
    public void AwaitFight(SwarmController one, SwarmController other)
    {
        // The master's last decision may already have been about this contact.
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

    /// <summary>Restarts the wait, for example because the master has decided a fight, or because there is a new master.</summary>
    public void BeginAnew()
    {
        decidedAt = Time.Now;
        undecidedSince = undecidedAgain = double.PositiveInfinity;
        latest = null;
    }

    /// <summary>Called in every physics step.</summary>
    public void Step()
    {
        // A peer that is cut off sees outdated positions, so it can't tell whether the master should have decided a fight.
        if (Multiplayer.Client.Room.IsBehind)
            BeginAnew();
        // AwaitFight is only called when two swarms begin to touch, so check here whether they still do.
        if (latest is var (one, other) && SwarmsController.Touch(one, other))
            Insist();
        if (Time.Now < undecidedAgain + LastChance)
            return;
        undecidedAgain = double.PositiveInfinity;
        // There is no fight if they only brushed past each other, or if one of them can't be harmed any more.
        if (latest is var (a, b) && SwarmsController.Touch(a, b) && CanBeHarmed(a) && CanBeHarmed(b))
            Multiplayer.Client.Room.ReportMaster();
    }

    static bool CanBeHarmed(SwarmController swarm) => swarm is { IsVulnerable: true, ShieldCount: 0 };
}
