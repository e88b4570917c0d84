namespace Skirmora.LiveMissions;

/// <summary>Won by whoever is the golden goat when the time is up. Whoever beats the goat becomes the new one.</summary>
/// <param name="holder">The army that starts as the goat.</param>
public sealed class LiveMissionGoldenGoat(LiveMissionData data, int holder) : LiveMission(data), IFrame
{
    /// <summary>Raised with the id of the army that becomes the goat.</summary>
    public static Signal<int> OnPlayerBecomeGoldenGoat { get; } = new();

    public int CurrentGoldGoatPlayerId { get; private set; } = holder;

    public override int Subject => CurrentGoldGoatPlayerId;

    protected override void Activated()
    {
        base.Activated();
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
        HandOver(CurrentGoldGoatPlayerId);
    }

    void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, HitByType hitByType)
    {
        if (!IsTimeUp && victimId == CurrentGoldGoatPlayerId && killerId != victimId && Find(killerId) != null)
            HandOver(killerId);
    }

    void HandOver(int armyId)
    {
        if (Find(CurrentGoldGoatPlayerId) is { } last)
        {
            LiveMissionScore.InitScore(CurrentGoldGoatPlayerId, 0);
            EndGoat(last);
        }
        CurrentGoldGoatPlayerId = armyId;
        LiveMissionScore.InitScore(armyId, 1);
        TurnIntoGoat();
        OnPlayerBecomeGoldenGoat.Raise(armyId);
    }

    /// <summary>Turns the current holder's army into the goat. False if that army isn't on the battlefield.</summary>
    bool TurnIntoGoat()
    {
        if (Find(CurrentGoldGoatPlayerId) is not { } army || !army.IsAlive())
            return false;
        if (!army.IsGoldenGoat)
            army.IsGoldenGoat = true;
        return true;
    }

    /// <summary>As the master, chooses another goat if the current one has left, or has fallen without being beaten by an enemy.</summary>
    void IFrame.Frame()
    {
        if (!IsTimeUp && !TurnIntoGoat() && Multiplayer.Client.Room is { IsMaster: true, IsBehind: false } && ChooseGoat() is { } next)
            LiveMissionController.Instance?.SendAnounceNewGoldenGoatPlayer(next);
    }

    /// <summary>Chooses the player's own army if it is alive, otherwise another living one.</summary>
    public static int? ChooseGoat()
    {
        var own = SwarmGroupController.Instance;
        return (own != null && own.IsAlive() ? own : Armies.Find(static army => army.IsAlive()))?.GetGroupID();
    }

    /// <summary>
    /// Handles the master's choice of a new goat. It is ignored while the current goat is alive, except on a peer that has just joined or reconnected
    /// and can't know that.
    /// </summary>
    public void Announce(int armyId)
    {
        if (Multiplayer.IsCatchingUp)
            Learn(armyId);
        else if (Find(armyId)?.IsAlive() == true && !HadGoat)
            HandOver(armyId);
    }

    /// <summary>
    /// Whether the current goat was alive when the master chose a new one. False if it had only just respawned, because the master may not have known
    /// that yet.
    /// </summary>
    bool HadGoat =>
        Find(CurrentGoldGoatPlayerId) is { } holder && holder.IsAlive() && holder.LivesSince < Multiplayer.Client.Room.ToldAt - Multiplayer.Tolerance;

    public override void Learn(int subject)
    {
        if (subject != CurrentGoldGoatPlayerId && Find(subject) != null)
            HandOver(subject);
    }

    public override bool IsAbout(int armyId) => armyId == CurrentGoldGoatPlayerId;

    public override string GoalOf(int armyId) => IsAbout(armyId) ? Texts.Get("LiveMission.GoldenGoat.Flee") : base.GoalOf(armyId);

    /// <summary>The name of the player who is the goat; empty for that player.</summary>
    public override string StandingOf(int armyId) =>
        IsAbout(armyId) ? "" : Helpers.GetPlayerNameWithoutId(Find(CurrentGoldGoatPlayerId)?.GetPlayerName() ?? "");

    /// <summary>Nobody wins if the goat has left by the time the contest ends.</summary>
    public override int? FindWinner(bool isTimeUp) => isTimeUp ? Find(CurrentGoldGoatPlayerId)?.GetGroupID() ?? NoWinner : null;

    public override bool MayHaveWon(int armyId, bool isTimeUp) => isTimeUp && armyId == CurrentGoldGoatPlayerId;

    public override void End()
    {
        if (Find(CurrentGoldGoatPlayerId) is { } army)
            EndGoat(army);
    }

    /// <summary>
    /// Turns the goat back into a normal army. Does nothing if it has already become one by falling and respawning, so that it keeps its protection.
    /// </summary>
    static void EndGoat(SwarmGroupController army)
    {
        if (army.IsGoldenGoat)
            army.IsGoldenGoat = false;
    }
}
