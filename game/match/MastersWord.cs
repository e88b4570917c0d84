namespace Skirmora;

/// <summary>
/// What the room's master has told this peer of one thing that all share. Whoever comes, hears again after a silence or gets another master is
/// told anew, without a line of its own.
/// </summary>
public sealed class MastersWord
{
    readonly Component owner;
    readonly Action tell;

    /// <summary>By the shared time. Not a number while nothing is known.</summary>
    double toldAt = double.NegativeInfinity;

    /// <param name="question">The remote call by which others ask for it.</param>
    /// <param name="tell">Tells all how things are, if this peer is the master.</param>
    public MastersWord(Component owner, SharedObject shared, string question, Action tell)
    {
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
    }

    Action TrustOwnCount => field ??= Take;

    /// <summary>Nothing was told since this peer came, or heard the others again: what comes now counts, once.</summary>
    public bool IsOutdated => !(toldAt >= Multiplayer.Client.Room.HeardAgainAt);

    public void TellSoon() => owner.AnswerSoon(tell);

    /// <summary>The master has told, and this peer believes it.</summary>
    public void Take() => toldAt = Multiplayer.Client.Room.ToldAt;

    /// <summary>Nothing is known any more.</summary>
    void Forget()
    {
        toldAt = double.NaN;
        owner.Cancel(TrustOwnCount);
        owner.After(Multiplayer.PatienceWithMaster, TrustOwnCount);
    }
}
