namespace Skirmora.Tests;

/// <summary>What a player takes for true about the battle, in the player's own copy of the game.</summary>
sealed class Witness : Component
{
    /// <summary>How the last round has ended; empty until then.</summary>
    public static Dictionary<string, string> End { get; private set; } = [];

    /// <summary>The player's screen has missed something.</summary>
    public static List<string> Errors { get; } = [];

    /// <summary>The next round is another one.</summary>
    public static void Forget() => End = [];

    protected override void Activated()
    {
        Forget();
        Errors.Clear();
        Hear(LeaderboardController.OnRoundFinished, winner => End = new(SeePoints()) { ["winner"] = winner.Nick });
    }

    /// <summary>All that every player must see alike, by what it is called. What there isn't, isn't named.</summary>
    public static Dictionary<string, string> See()
    {
        var (contests, seen) = (LiveMissionController.Instance!, SeePoints());
        seen["contest"] = $"{contests.GetCurrentLiveMissionType()}";
        seen["pot"] = $"{contests.GetCurrentScorePot()}";
        seen["clock"] = $"{TimeController.Instance!.LeftTimeInSeconds}";
        if (contests.CurrentLiveMission is LiveMissionGoldenGoat race)
            seen["golden goat"] = NameOf(race.CurrentGoldGoatPlayerId);
        if (EventController.Instance is { ActiveEvent: not null } hunt)
            seen["hunted"] = NameOf(hunt.Target);
        foreach (var army in SwarmsController.Instance!.GetAllSwarmGroups())
        {
            if (army.IsAlive())
                seen[$"army of {army.GetPlayerName()}"] = "lives";
            if (army.ActiveBuffId != 0)
                seen[$"potion of {army.GetPlayerName()}"] = $"{army.ActiveBuffId}";
            if (army.CurrentPowerUpManager.HasPowerUp)
                seen[$"power-up of {army.GetPlayerName()}"] = $"{army.CurrentPowerUpManager.PowerUpType1} {army.CurrentPowerUpManager.PowerUpType2}";
        }
        foreach (var shrine in BattlefieldInfo.Instance!.PowerUps)
            seen[$"shrine at {shrine.Object.Position.X:0},{shrine.Object.Position.Z:0}"] = shrine.ConquerState == ConquerState.CoolDown ? "empty" : "full";
        return seen;
    }

    static Dictionary<string, string> SeePoints() => LeaderboardController.Instance!.GetCurrentLeaderboard()
        .Where(row => row.Value.Score > 0).ToDictionary(row => $"points of {row.Key.Nick}", row => $"{row.Value.Score}");

    static string NameOf(int armyId) => SwarmsController.Instance!.GetSwarmGroupByID(armyId)?.GetPlayerName() ?? "nobody";
}
