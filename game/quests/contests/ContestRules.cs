namespace Skirmora.LiveMissions;

/// <summary>What differs between contests. Whoever plays a part in them asks here, and not which contest it is.</summary>
public sealed class ContestRules(Func<LiveMissionData, int, LiveMission> make)
{
    static readonly Dictionary<LiveMissionType, ContestRules> OfTypes = new()
    {
        [LiveMissionType.None] = new(static (_, _) => throw new InvalidOperationException("A pause is no contest.")) { DoBotsHunt = false },
        [LiveMissionType.MineMarathon] = new(static (data, _) => new LiveMissionMineMarathon(data)) { AllowsPowerUps = false, GivesBombs = true },
        [LiveMissionType.LastManStanding] = new(static (data, _) => new LiveMissionLastManStanding(data)) { MustWaitAfterDeath = true },
        [LiveMissionType.KillerKing] = new(static (data, _) => new LiveMissionKillerKing(data)),
        [LiveMissionType.GoldRush] = new(static (data, _) => new LiveMissionGoldRush(data)) { CountsGold = true, DoBotsHunt = false },
        [LiveMissionType.ArrowFestival] = new(static (data, _) => new LiveMissionArrowFestival(data)) { AllowsPowerUps = false, LendsArrows = true, DoBotsHunt = false },
        [LiveMissionType.CampRace] = new(static (data, _) => new LiveMissionCampRace(data)) { OpensCamps = true, DoBotsHunt = false },
        [LiveMissionType.GoldenGoat] = new(static (data, goat) => new LiveMissionGoldenGoat(data, goat)) { HasGoldenGoat = true, DoBotsHunt = false },
    };

    /// <summary>The rules of the contest that runs, or those of a pause.</summary>
    public static ContestRules Now => Of(LiveMissionController.Instance?.GetCurrentLiveMissionType() ?? LiveMissionType.None);

    public static ContestRules Of(LiveMissionType type) =>
        OfTypes.GetValueOrDefault(type) ?? throw new ArgumentOutOfRangeException(nameof(type), $"The contest {type} has no line in ContestRules.");

    /// <summary>The contest itself.</summary>
    /// <param name="goat">The army that would be the golden goat.</param>
    public LiveMission Make(LiveMissionData data, int goat) => make(data, goat);

    /// <summary>Power-ups and potions can be used.</summary>
    public bool AllowsPowerUps { get; private init; } = true;

    /// <summary>Everybody has a new bomb every few seconds.</summary>
    public bool GivesBombs { get; private init; }

    /// <summary>Everybody shoots, and gets arrows for that time if need be. Heroes and most cards rest.</summary>
    public bool LendsArrows { get; private init; }

    /// <summary>Whoever falls or comes later only watches, and is back when it is over.</summary>
    public bool MustWaitAfterDeath { get; private init; }

    /// <summary>All camps can be taken when it begins, and the edge of the screen points to them.</summary>
    public bool OpensCamps { get; private init; }

    /// <summary>Whoever gathers gold can win it.</summary>
    public bool CountsGold { get; private init; }

    /// <summary>Everybody hunts one army, so no other goat runs.</summary>
    public bool HasGoldenGoat { get; private init; }

    /// <summary>Bots look for somebody to beat. Otherwise <see cref="BotTrees"/> says what they do to win it.</summary>
    public bool DoBotsHunt { get; private init; } = true;
}
