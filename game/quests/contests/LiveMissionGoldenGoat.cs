namespace Skirmora.LiveMissions;

/// <summary>Who is the golden goat when the time is up? Whoever beats it takes its place.</summary>
/// <param name="holder">The army that starts as the goat.</param>
public sealed class LiveMissionGoldenGoat(LiveMissionData data, int holder) : LiveMission(data), IFrame
{
    /// <summary>Raised with the id of the army that becomes the goat.</summary>
    public static Signal<int> OnPlayerBecomeGoldenGoat { get; } = new();

    public int CurrentGoldGoatPlayerId { get; private set; } = holder;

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

    /// <summary>Turns the holder's army into the goat. False while it isn't on the battlefield.</summary>
    bool TurnIntoGoat()
    {
        if (Find(CurrentGoldGoatPlayerId) is not { } army || !army.IsAlive())
            return false;
        if (!army.IsGoldenGoat)
            army.IsGoldenGoat = true;
        return true;
    }

    /// <summary>If the goat has left, or fell without an enemy, another army takes its place. The master says which.</summary>
    void IFrame.Frame()
    {
        if (!IsTimeUp && !TurnIntoGoat() && Multiplayer.Client.Room is { IsMaster: true, IsBehind: false } && ChooseGoat() is { } next)
            LiveMissionController.Instance?.SendAnounceNewGoldenGoatPlayer(next);
    }

    /// <summary>The master's own army if it is alive, otherwise another living one.</summary>
    public static int? ChooseGoat()
    {
        var own = SwarmGroupController.Instance;
        return (own != null && own.IsAlive() ? own : Armies.Find(static army => army.IsAlive()))?.GetGroupID();
    }

    /// <summary>
    /// The master can't take the goat's role from an army that still has it. A peer that has just joined may not know yet who is alive.
    /// </summary>
    public void Announce(int armyId)
    {
        if (Multiplayer.IsCatchingUp)
            Learn(armyId);
        else if (Find(armyId)?.IsAlive() == true && !HadGoat)
            HandOver(armyId);
    }

    /// <summary>Whether the army was the goat for the others, too: not if it respawned only a moment before.</summary>
    bool HadGoat =>
        Find(CurrentGoldGoatPlayerId) is { } holder && holder.IsAlive() && holder.LivesSince < Multiplayer.Client.Room.ToldAt - Multiplayer.Tolerance;

    /// <summary>Takes the master's word for who the goat is: this peer may have missed who beat whom.</summary>
    public void Learn(int armyId)
    {
        if (armyId != CurrentGoldGoatPlayerId && Find(armyId) != null)
            HandOver(armyId);
    }

    public override bool IsAbout(int armyId) => armyId == CurrentGoldGoatPlayerId;

    public override string GoalOf(int armyId) => IsAbout(armyId) ? Texts.Get("LiveMission.GoldenGoat.Flee") : base.GoalOf(armyId);

    /// <summary>Tells everybody else who the goat is.</summary>
    public override string StandingOf(int armyId) =>
        IsAbout(armyId) ? "" : Helpers.GetPlayerNameWithoutId(Find(CurrentGoldGoatPlayerId)?.GetPlayerName() ?? "");

    public override int? FindWinner(bool isTimeUp) => isTimeUp ? CurrentGoldGoatPlayerId : null;

    public override bool MayHaveWon(int armyId, bool isTimeUp) => isTimeUp && armyId == CurrentGoldGoatPlayerId;

    public override void End()
    {
        if (Find(CurrentGoldGoatPlayerId) is { } army)
            EndGoat(army);
    }

    /// <summary>An army that has respawned since then isn't the goat any more, but protected.</summary>
    static void EndGoat(SwarmGroupController army)
    {
        if (army.IsGoldenGoat)
            army.IsGoldenGoat = false;
    }
}
