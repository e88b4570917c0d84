namespace Skirmora;

/// <summary>
/// The master's view of something that all peers keep for themselves, such as the score table. Players hear it when they join, after a silence and
/// from a new master, and believe it once, whatever they have counted themselves.
/// </summary>
public sealed class MastersWord
{
    /// <summary>The remote calls with which others ask for it start with this.</summary>
    public const string Question = "AskFor";

    readonly Component owner;
    readonly Action tell;

    /// <summary>The shared time at which this peer joined, or had heard all that it had missed.</summary>
    double caughtUpAt = double.NegativeInfinity;

    /// <summary>The shared time of the last word that this peer has taken.</summary>
    double toldAt;

    /// <param name="subject">What it is about, such as "Table"; unique within the object.</param>
    /// <param name="tell">Tells the others how things are. Only called on the master.</param>
    public MastersWord(Component owner, SharedObject shared, string subject, Action tell)
    {
        var question = Question + subject;
        (this.owner, this.tell) = (owner, tell);
        shared.Receive(question, From.Anybody, TellSoon);
        owner.Hear(Multiplayer.OnPlayerEntered, _ => TellSoon());
        owner.Hear(Multiplayer.OnMasterChanged, _ => TellSoon());
        owner.Hear(Multiplayer.OnJoined, Forget);
        owner.Hear(Multiplayer.OnCaughtUp, () =>
        {
            Forget();
            shared.Call(question, To.Master);
        });
        // Objects that were made before this peer joined reach it a moment after the room's map.
        if (Room.IsJoined && Multiplayer.IsCatchingUp)
            Forget();
    }

    static CurrentRoom Room => Multiplayer.Client.Room;

    /// <summary>From when this peer may have missed something.</summary>
    double MissingSince => Math.Max(caughtUpAt, Room.HeardAgainAt);

    /// <summary>
    /// Whether this peer has missed something and hasn't been told since, so that the master's next word counts. Without a limit the master could
    /// wait for the moment that suits it.
    /// </summary>
    public bool IsOutdated => toldAt < MissingSince && Multiplayer.Client.Time < MissingSince + Multiplayer.PatienceWithMaster;

    Action TellAsMaster => field ??= () =>
    {
        if (Room.IsMaster)
            tell();
    };

    /// <summary>The others hear in a moment how things are, if this peer is the master.</summary>
    public void TellSoon() => owner.AnswerSoon(TellAsMaster);

    /// <summary>Called when the master says how things are. If it returns true, that counts in any case; otherwise this peer has to check it.</summary>
    public bool Take()
    {
        var counts = IsOutdated;
        toldAt = Room.ToldAt;
        return counts;
    }

    void Forget() => (caughtUpAt, toldAt) = (Multiplayer.Client.Time, double.NegativeInfinity);
}
