namespace Skirmora;

/// <summary>
/// The master's version of something that every peer keeps a copy of, such as the score table. It is sent when a player joins or reconnects, and when
/// there is a new master. A peer that may have missed something accepts it once, in place of its own copy.
/// </summary>
public sealed class MastersWord
{
    /// <summary>The prefix of the remote calls that ask for the master's version.</summary>
    public const string Question = "AskFor";

    readonly Component owner;
    readonly Action tell;

    /// <summary>The shared time at which this peer joined, or had caught up after a lost connection.</summary>
    double caughtUpAt = double.NegativeInfinity;

    /// <summary>The shared time at which the master last sent its version to this peer.</summary>
    double toldAt;

    /// <param name="subject">The name of what is shared, such as "Table"; unique within the object.</param>
    /// <param name="tell">Sends the master's version to the others. Only called on the master.</param>
    public MastersWord(Component owner, SharedObject shared, string subject, Action tell)
    {
        var question = Question + subject;
        (this.owner, this.tell) = (owner, tell);
        shared.Receive(question, From.Anybody, TellSoon);
        owner.Hear(Multiplayer.OnPlayerEntered, TellSoon);
        owner.Hear(Multiplayer.OnMasterChanged, TellSoon);
        owner.Hear(Multiplayer.OnJoined, Forget);
        owner.Hear(Multiplayer.OnCaughtUp, () =>
        {
            Forget();
            shared.Call(question, To.Master);
        });
        // If the object existed before this peer joined, it is created here too late to receive OnJoined.
        if (Room.IsJoined && Multiplayer.IsCatchingUp)
            Forget();
    }

    static CurrentRoom Room => Multiplayer.Client.Room;

    /// <summary>The shared time at which this peer last joined or was reconnected. It may have missed something before that.</summary>
    double MissingSince => Math.Max(caughtUpAt, Room.HeardAgainAt);

    /// <summary>
    /// Whether this peer may have missed something and hasn't heard the master's version since. If so, it accepts the next one, unless the master
    /// took too long to send it. Otherwise, a hostile master could wait for a good moment to send a false version.
    /// </summary>
    public bool IsOutdated => toldAt < MissingSince && Room.ToldAt < MissingSince + Multiplayer.PatienceWithMaster;

    Action TellAsMaster => field ??= () =>
    {
        if (Room.IsMaster)
            tell();
    };

    /// <summary>If this peer is the master, sends its version to the others in a moment.</summary>
    public void TellSoon() => owner.AnswerSoon(TellAsMaster);

    /// <summary>Called when the master's version arrives. Returns whether to accept it unchecked.</summary>
    public bool Take()
    {
        var counts = IsOutdated;
        toldAt = Room.ToldAt;
        return counts;
    }

    void Forget() => (caughtUpAt, toldAt) = (Multiplayer.Client.Time, double.NegativeInfinity);
}
