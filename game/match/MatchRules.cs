using PlayMode = Skirmora.GameState.PlayMode;

namespace Skirmora;

/// <summary>What a match contains, what rewards it gives and what it counts towards. Use these properties instead of checking the mode of play.</summary>
public sealed class MatchRules
{
    static readonly Dictionary<PlayMode, MatchRules> OfModes = new()
    {
        [PlayMode.Battle] = new() { MayStrangersOpen = true },
        [PlayMode.Endless] = new() { Goal = "Panel.Match.Endless", MayStrangersOpen = true, IsEndless = true },
        [PlayMode.Training] = new() { Goal = "Panel.Match.Training", IsRanked = false, IsPaid = false, BotNames = BotData.TrainingBotPlayers },
        [PlayMode.BossFight] = new() { Goal = "Panel.Match.BossFight" },
        [PlayMode.Tutorial] = new()
        {
            Goal = "Panel.Match.Tutorial",
            Map = "Tutorial",
            IsRanked = false,
            IsEndless = true,
            IsWholeRound = false,
            MayLeave = false,
            CanPlayersFall = false,
            DoBotsSpar = true,
            Protection = (Players: 0.5f, Bots: 0.1f),
        },
    };

    /// <summary>The rules of the current or last match.</summary>
    public static MatchRules Now => Of(GameState.Instance?.CurrentPlayMode ?? PlayMode.Battle);

    static MatchRules Of(PlayMode mode) =>
        OfModes.GetValueOrDefault(mode) ?? throw new ArgumentOutOfRangeException(nameof(mode), $"The mode {mode} has no line in MatchRules.");

    /// <summary>
    /// Whether the player may join a match of this mode that somebody else has opened. Endless matches are only allowed if the player's own tuning
    /// numbers make matches endless, too.
    /// </summary>
    public static bool MayJoin(PlayMode mode) =>
        OfModes.GetValueOrDefault(mode) is { MayStrangersOpen: true } rules && (!rules.IsEndless || Balancing.Instance.IsEndless);

    /// <summary>The text that explains the goal while the player is joining the match.</summary>
    public string Goal { get; private init; } = "Panel.Match.Goal";

    /// <summary>
    /// Whether strangers may open a match of this mode for others. Even a hostile player can do so, and the others may have wanted a normal battle,
    /// so the mode must not harm them.
    /// </summary>
    public bool MayStrangersOpen { get; private init; }

    /// <summary>The map on which all matches of this mode are played; null if the map varies.</summary>
    public string? Map { get; private init; }

    /// <summary>Whether the match counts for XP, statistics, quests and the league, and uses up everything that was rented for one battle.</summary>
    public bool IsRanked { get; private init; } = true;

    /// <summary>Whether the player keeps the match's rewards, and sees them afterwards.</summary>
    public bool IsPaid { get; private init; } = true;

    /// <summary>Whether the match goes on regardless of points and time.</summary>
    public bool IsEndless { get; private init; }

    /// <summary>The points that end the match. In an endless one, nobody can have that many.</summary>
    public long PointsToWin => IsEndless ? uint.MaxValue : Balancing.Instance.PointsNeededToWinRound;

    /// <summary>
    /// Whether bots, contests, treasures and power-ups appear by themselves, and the screen announces them. Otherwise a script guides the player, and
    /// introduces each of them at the right moment.
    /// </summary>
    public bool IsWholeRound { get; private init; } = true;

    /// <summary>Whether players may leave at any time, and do so automatically when their machine goes to sleep.</summary>
    public bool MayLeave { get; private init; } = true;

    /// <summary>Whether players' armies can die. Otherwise they get lost soldiers back, and always keep at least one.</summary>
    public bool CanPlayersFall { get; private init; } = true;

    /// <summary>
    /// Whether bots are sparring partners: they are easy, see as far as the largest armies, never grow, and have only the heroes and cards that they
    /// are given.
    /// </summary>
    public bool DoBotsSpar { get; private init; }

    /// <summary>How long new armies are invulnerable, as a fraction of the usual time.</summary>
    public (float Players, float Bots) Protection { get; private init; } = (1, 1);

    /// <summary>The names of the bots.</summary>
    public IReadOnlyList<string> BotNames { get; private init; } = BotData.BotPlayers;
}
