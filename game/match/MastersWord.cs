namespace Skirmora;

/// <summary>
/// How the room's master sees one thing that all share. It tells that to players who come, hear again after a silence or get another master, and
/// they believe it once, whatever they have counted by themselves.
/// </summary>
public sealed class MastersWord
{
    /// <summary>After this many seconds the master has told, or never does: otherwise it could keep its word until that helps it.</summary>
    const double Patience = 15;

    /// <summary>The remote calls by which others ask for it begin so.</summary>
    public const string Question = "AskFor";

    readonly Component owner;
    readonly Action tell;

    /// <summary>The shared time at which this peer came, or had heard the others again.</summary>
    double caughtUpAt = double.NegativeInfinity;

    /// <summary>The shared time at which the master said what this peer knows from it.</summary>
    double toldAt;

    /// <param name="subject">What it is about, such as "Table"; no two of an object are about the same.</param>
    /// <param name="tell">Tells all others how things are. Only the master is asked to.</param>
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
        // What was made before this peer came reaches it a moment after the room's map.
        if (Room.IsJoined && Multiplayer.IsCatchingUp)
            Forget();
    }

    static CurrentRoom Room => Multiplayer.Client.Room;

    /// <summary>Since then this peer may have missed something.</summary>
    double MissingSince => Math.Max(caughtUpAt, Room.HeardAgainAt);

    /// <summary>This peer has missed something and wasn't told since: what the master says now counts.</summary>
    public bool IsOutdated => toldAt < MissingSince && Multiplayer.Client.Time < MissingSince + Patience;

    Action TellAsMaster => field ??= () =>
    {
        if (Room.IsMaster)
            tell();
    };

    /// <summary>The others hear in a moment how things are, if this peer is the master.</summary>
    public void TellSoon() => owner.AnswerSoon(TellAsMaster);

    /// <summary>The master says how things are. Returns whether that counts in any case; if not, this peer judges by what it knows.</summary>
    public bool Take()
    {
        var counts = IsOutdated;
        toldAt = Room.ToldAt;
        return counts;
    }

    void Forget() => (caughtUpAt, toldAt) = (Multiplayer.Client.Time, double.NegativeInfinity);
}
