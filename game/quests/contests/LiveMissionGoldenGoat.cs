namespace Skirmora.LiveMissions;

/// <summary>Who is the golden goat when the time is up? Whoever beats it becomes it.</summary>
/// <param name="holder">The army that begins as the goat.</param>
public sealed class LiveMissionGoldenGoat(LiveMissionData data, int holder) : LiveMission(data), IFrame
{
    /// <summary>Raised with the id of the army that is the goat from now on.</summary>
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

    /// <summary>False while the goat isn't on the battlefield.</summary>
    bool TurnIntoGoat()
    {
        if (Find(CurrentGoldGoatPlayerId) is not { } army || !army.IsAlive())
            return false;
        if (!army.IsGoldenGoat)
            army.IsGoldenGoat = true;
        return true;
    }

    /// <summary>A goat that has left, or has fallen by nobody's hand, leaves its place to another army. The master says to which.</summary>
    void IFrame.Frame()
    {
        if (!IsTimeUp && !TurnIntoGoat() && Multiplayer.Client.Room is { IsMaster: true, IsBehind: false } && ChooseGoat() is { } next)
            LiveMissionController.Instance?.SendAnounceNewGoldenGoatPlayer(next);
    }

    /// <summary>The master's own army if it lives, else another one that does.</summary>
    public static int? ChooseGoat()
    {
        var own = SwarmGroupController.Instance;
        return (own != null && own.IsAlive() ? own : Armies.Find(static army => army.IsAlive()))?.GetGroupID();
    }

    /// <summary>The master can't take the goat away from an army that still has it. Who has just come may not know yet who lives.</summary>
    public void Announce(int armyId)
    {
        if (Multiplayer.IsCatchingUp)
            Learn(armyId);
        else if (Find(armyId)?.IsAlive() == true && !HadGoat)
            HandOver(armyId);
    }

    /// <summary>Whoever came back only a moment before is no goat for the others.</summary>
    bool HadGoat =>
        Find(CurrentGoldGoatPlayerId) is { } holder && holder.IsAlive() && holder.LivesSince < Multiplayer.Client.Room.ToldAt - Multiplayer.Tolerance;

    /// <summary>This peer may have missed who has beaten whom.</summary>
    public void Learn(int armyId)
    {
        if (armyId != CurrentGoldGoatPlayerId && Find(armyId) != null)
            HandOver(armyId);
    }

    public override bool IsAbout(int armyId) => armyId == CurrentGoldGoatPlayerId;

    public override string GoalOf(int armyId) => IsAbout(armyId) ? Texts.Get("LiveMission.GoldenGoat.Flee") : base.GoalOf(armyId);

    /// <summary>Who the goat is, for all others.</summary>
    public override string StandingOf(int armyId) =>
        IsAbout(armyId) ? "" : Helpers.GetPlayerNameWithoutId(Find(CurrentGoldGoatPlayerId)?.GetPlayerName() ?? "");

    public override int? FindWinner(bool isTimeUp) => isTimeUp ? CurrentGoldGoatPlayerId : null;

    public override bool MayHaveWon(int armyId, bool isTimeUp) => isTimeUp && armyId == CurrentGoldGoatPlayerId;

    public override void End()
    {
        if (Find(CurrentGoldGoatPlayerId) is { } army)
            EndGoat(army);
    }

    /// <summary>Whoever has come back since is no goat any more, but protected.</summary>
    static void EndGoat(SwarmGroupController army)
    {
        if (army.IsGoldenGoat)
            army.IsGoldenGoat = false;
    }
}
