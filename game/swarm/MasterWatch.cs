namespace Skirmora.SwarmLogic;

/// <summary>Notices when the room's master lets armies clash and decides none of their fights.</summary>
sealed class MasterWatch
{
    /// <summary>One contact may look different to the master. So long after it, another one must be left undecided, too.</summary>
    const float Patience = 10;

    /// <summary>A master's word needs no longer to get here.</summary>
    const float LongestWay = 2;

    double undecidedSince = double.PositiveInfinity;
    double undecidedAgain = double.PositiveInfinity;

    /// <summary>Two swarms touch, so that the master must let them fight.</summary>
    public void AwaitFight()
    {
        undecidedSince = Math.Min(undecidedSince, Time.Now);
        if (Time.Now >= undecidedSince + Patience)
            undecidedAgain = Math.Min(undecidedAgain, Time.Now);
    }

    public void Forget() => undecidedSince = undecidedAgain = double.PositiveInfinity;

    /// <summary>Called in every physics step. As long as nothing is decided, each further contact is a reason to say so again.</summary>
    public void Step()
    {
        if (Time.Now < undecidedAgain + LongestWay)
            return;
        undecidedAgain = double.PositiveInfinity;
        Multiplayer.Client.Room.ReportSilentMaster();
    }
}
