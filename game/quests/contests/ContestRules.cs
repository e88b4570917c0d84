namespace Skirmora.LiveMissions;

/// <summary>Everything that differs between contests. Use these properties instead of checking which contest is running.</summary>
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

    /// <summary>The rules of the current contest or, between contests, the usual rules.</summary>
    public static ContestRules Now => Of(LiveMissionController.Instance?.GetCurrentLiveMissionType() ?? LiveMissionType.None);

    public static ContestRules Of(LiveMissionType type) =>
        OfTypes.GetValueOrDefault(type) ?? throw new ArgumentOutOfRangeException(nameof(type), $"The contest {type} has no line in ContestRules.");

    /// <summary>Creates the contest.</summary>
    /// <param name="goat">The army that becomes the golden goat, if there is one.</param>
    public LiveMission Make(LiveMissionData data, int goat) => make(data, goat);

    /// <summary>Whether power-ups and potions can be used.</summary>
    public bool AllowsPowerUps { get; private init; } = true;

    /// <summary>Whether everybody gets a new bomb every few seconds.</summary>
    public bool GivesBombs { get; private init; }

    /// <summary>Whether everybody can shoot, with borrowed arrows if necessary. Heroes and most cards can't be used in such a contest.</summary>
    public bool LendsArrows { get; private init; }

    /// <summary>Whether players who fall or join late can only watch until the contest is over.</summary>
    public bool MustWaitAfterDeath { get; private init; }

    /// <summary>Whether all camps can be taken when the contest begins, and indicators point to them.</summary>
    public bool OpensCamps { get; private init; }

    /// <summary>Whether the contest is won by gathering gold.</summary>
    public bool CountsGold { get; private init; }

    /// <summary>
    /// Whether everybody hunts one army, the golden goat. When the hunt begins, any goats released by heroes explode, because their armies couldn't
    /// move until then.
    /// </summary>
    public bool HasGoldenGoat { get; private init; }

    /// <summary>Whether bots just look for somebody to beat. Otherwise <see cref="BotTrees"/> defines how they try to win.</summary>
    public bool DoBotsHunt { get; private init; } = true;
}
