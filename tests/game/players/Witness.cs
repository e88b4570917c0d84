namespace Skirmora.Tests;

/// <summary>The state of the battle as one player's copy of the game sees it.</summary>
sealed class Witness : Component
{
    /// <summary>How the last round ended; empty until then.</summary>
    public static Dictionary<string, string> End { get; private set; } = [];

    /// <summary>Clears the result of the last round before the next one.</summary>
    public static void Forget() => End = [];

    protected override void Activated()
    {
        Forget();
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
    }

    static void HandleOnRoundFinished(RoomPlayer winner)
    {
        End = new() { ["winner"] = winner.Nick };
        SeePoints(End);
    }

    /// <summary>For each subject of a <see cref="MastersWord"/>, the method that notes what all players must agree on.</summary>
    static readonly Dictionary<string, Action<Dictionary<string, string>>> Subjects = new()
    {
        ["Table"] = SeePoints,
        ["Contest"] = SeeContest,
        ["Hunt"] = SeeHunt,
        ["Conquest"] = SeeShrines,
    };

    /// <summary>The subjects that exist in this battle but have no line in the list above, so nobody compares them.</summary>
    public static string[] FindUnseen() =>
    [
        .. from shared in Multiplayer.Client.Room.Objects.All
           from receiver in shared.Receivers
           where receiver.Name.StartsWith(MastersWord.Question)
           let subject = receiver.Name[MastersWord.Question.Length..]
           where !Subjects.ContainsKey(subject)
           select subject,
    ];

    /// <summary>Everything that all players must agree on, by name. Things that don't exist are left out.</summary>
    public static Dictionary<string, string> See()
    {
        Dictionary<string, string> seen = new() { ["clock"] = $"{TimeController.Instance!.LeftTimeInSeconds}" };
        foreach (var look in Subjects.Values)
            look(seen);
        foreach (var army in SwarmsController.Instance!.GetAllSwarmGroups())
            SeeArmy(army, seen);
        return seen;
    }

    static void SeeArmy(SwarmGroupController army, Dictionary<string, string> seen)
    {
        var (name, held) = (army.GetPlayerName(), army.CurrentPowerUpManager);
        if (army.IsAlive())
            seen[$"army of {name}"] = "lives";
        if (army.ActiveBuffId != 0)
            seen[$"potion of {name}"] = $"{army.ActiveBuffId}";
        if (held.HasPowerUp)
            seen[$"power-ups of {name}"] = $"{held.PowerUpType1} {held.PowerUpType2}";
        foreach (var help in held.GetHelp())
            seen[$"{help.Type} of {name}"] = "works";
    }

    static void SeePoints(Dictionary<string, string> seen)
    {
        foreach (var (player, row) in LeaderboardController.Instance!.GetCurrentLeaderboard())
            if (row.Score > 0)
                seen[$"points of {player.Nick}"] = $"{row.Score}";
    }

    static void SeeContest(Dictionary<string, string> seen)
    {
        var contests = LiveMissionController.Instance!;
        (seen["contest"], seen["pot"]) = ($"{contests.GetCurrentLiveMissionType()}", $"{contests.GetCurrentScorePot()}");
        seen["subject of the contest"] = $"{contests.CurrentLiveMission?.Subject}";
    }

    static void SeeHunt(Dictionary<string, string> seen)
    {
        if (EventController.Instance is { ActiveEvent: not null } hunt)
            seen["hunted"] = NameOf(hunt.Target);
    }

    static void SeeShrines(Dictionary<string, string> seen)
    {
        foreach (var shrine in BattlefieldInfo.Instance!.PowerUps)
            seen[$"shrine at {shrine.Object.Position.X:0},{shrine.Object.Position.Z:0}"] = shrine.ConquerState == ConquerState.CoolDown ? "empty" : "full";
    }

    static string NameOf(int armyId) => SwarmsController.Instance!.GetSwarmGroupByID(armyId)?.GetPlayerName() ?? "nobody";
}
