using static Skirmora.PlayerStatsType;

namespace Skirmora.UI;

/// <summary>
/// One of the player's statistics as text. During a competition about it, the value only covers the time since the competition began, and is followed
/// by the goal.
/// </summary>
/// <param name="IsReached">Whether the competition's goal is reached.</param>
public sealed record StatLine(string Title, string Icon, string Value, bool IsCompetition, bool IsReached)
{
    static readonly Dictionary<PlayerStatsType, (string Key, string Icon)> Looks = new()
    {
        [EnemiesAnnihilated] = ("Stats.EnemiesAnnihilated", Signs.BeatenArmy),
        [OwnArmyAnnihilated] = ("Stats.OwnArmyAnnihilated", Signs.LostArmy),
        [LiveMissionsPlayed] = ("Stats.LiveMissionsPlayed", Signs.Contest),
        [LiveMissionsWon] = ("Stats.LiveMissionsWon", Signs.WonContest),
        [SkillCardsConquered] = ("Stats.SkillCardsConquered", Signs.CardTreasure),
        [TotalCollectedGold] = ("Stats.TotalCollectedGold", Signs.Gold),
        [FavoriteActiveSkill] = ("Stats.FavoriteSkill", Signs.Cards),
        [FavoriteBuff] = ("Stats.FavoritePowerUp", Signs.Potion),
        [TotalPlaytime] = ("Stats.TotalPlaytime", "icon/stopwatch"),
        [TotalDistance] = ("Stats.Distance", "icon/mountain"),
        [BurnedCalories] = ("Stats.BurnedCalories", "icon/strong-arm"),
    };

    /// <summary>
    /// One line for each of these statistics, or for all of them if null. During a competition, the statistic that it is about comes first.
    /// </summary>
    public static IEnumerable<StatLine> List(IReadOnlyCollection<PlayerStatsType>? kinds) => PlayerStats.Instance is not { } stats
        ? []
        : (kinds is { Count: > 0 } ? kinds : Looks.Keys)
            .Where(Looks.ContainsKey)
            .OrderByDescending(kind => kind == Balancing.Instance.CompetitionType)
            .Select(kind => Of(kind, stats));

    static StatLine Of(PlayerStatsType kind, PlayerStats stats)
    {
        var competition = CompetitionController.Instance;
        var isCompetition = competition?.CurrentCompetitionType == kind;
        var value = Count(kind, stats);
        if (isCompetition)
            value -= Math.Min(value, competition!.GetCompetitionStartedValue());
        var goal = Balancing.Instance.CompetitionTarget;
        var (key, icon) = Looks[kind];
        return new(Texts.Get(key), icon, Tell(kind, value, isCompetition ? goal : null, stats), isCompetition, value >= goal);
    }

    public static string Name(PlayerStatsType kind) => Texts.Get(Looks[kind].Key);

    /// <summary>Formats a value with its unit. Only for statistics that a competition can be about.</summary>
    public static string Tell(PlayerStatsType kind, uint value) => kind switch
    {
        TotalDistance => TellDistance(value),
        BurnedCalories => Phrase.Of($"{value} kcal"),
        _ => Phrase.Of($"{value}"),
    };

    static uint Count(PlayerStatsType kind, PlayerStats stats) =>
        kind == TotalPlaytime ? stats.TotalPlaytimeInSeconds : stats.GetScore(kind);

    static string Tell(PlayerStatsType kind, uint value, uint? goal, PlayerStats stats) => kind switch
    {
        FavoriteActiveSkill => FavouriteSkill(stats) ?? Texts.Get("Stats.Unknown"),
        FavoriteBuff => FavouritePotion(stats) ?? Texts.Get("Stats.Unknown"),
        TotalPlaytime => Tell(value, goal, seconds => Helpers.GetTimeStringFromTimeSpan(TimeSpan.FromSeconds(seconds))),
        TotalDistance => goal is { } end ? TellDistance(value, end) : TellDistance(value),
        BurnedCalories => Tell(value, goal, energy => Phrase.Of($"{energy}")) + " kcal",
        _ => Tell(value, goal, number => Phrase.Of($"{number}")),
    };

    static string Tell(uint value, uint? goal, Func<uint, string> tell) => goal is { } end ? $"{tell(value)} / {tell(end)}" : tell(value);

    /// <summary>Formats a distance in metres or, if it is 1000 metres or more, in kilometres.</summary>
    public static string TellDistance(uint metres) => metres < 1000
        ? Phrase.Of($"{metres} m")
        : Phrase.Of($"{metres / 1000f:N2} km");

    /// <summary>Formats a distance and its goal, both in the goal's unit.</summary>
    static string TellDistance(uint metres, uint goal) => goal < 1000
        ? Phrase.Of($"{metres} / {goal} m")
        : Phrase.Of($"{metres / 1000f:N2} / {goal / 1000f:#,0.##} km");

    static string? FavouriteSkill(PlayerStats stats) =>
        SkillCardController.Instance?.GetActiveSkillData(stats.FavoriteActiveSkill) is { Id: not 0 } card
            ? card.Title
            : null;

    /// <summary>The potion that the player has used most. Looked up in the catalogue, because the player may have none left.</summary>
    static string? FavouritePotion(PlayerStats stats) =>
        BuffController.Instance?.GetListOfBuffs().FirstOrDefault(potion => potion.EffectType == stats.FavoriteBuffEffectType) is { } potion
            ? Texts.Get(potion.Title)
            : null;
}
