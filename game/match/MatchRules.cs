using PlayMode = Skirmora.GameState.PlayMode;

namespace Skirmora;

/// <summary>What a match counts, pays and contains. Code that depends on it asks here, instead of checking which kind of match it is.</summary>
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

    /// <summary>The rules of the present match, or of the last one.</summary>
    public static MatchRules Now => Of(GameState.Instance?.CurrentPlayMode ?? PlayMode.Battle);

    static MatchRules Of(PlayMode mode) =>
        OfModes.GetValueOrDefault(mode) ?? throw new ArgumentOutOfRangeException(nameof(mode), $"The mode {mode} has no line in MatchRules.");

    /// <summary>
    /// Whether the player may join a match of this mode that somebody else has opened. Endless ones only if the player's own tuning numbers ask for
    /// them, too.
    /// </summary>
    public static bool MayJoin(PlayMode mode) =>
        OfModes.GetValueOrDefault(mode) is { MayStrangersOpen: true } rules && (!rules.IsEndless || Balancing.Instance.IsEndless);

    /// <summary>The text that explains the goal while the player is joining the match.</summary>
    public string Goal { get; private init; } = "Panel.Match.Goal";

    /// <summary>
    /// Whether players can meet in such matches: everybody who joins a room for one plays by its rules. Hostile players can open one, too, so it must
    /// do no harm to a player who wanted a usual battle.
    /// </summary>
    public bool MayStrangersOpen { get; private init; }

    /// <summary>The only map for it; null if each match can have a different one.</summary>
    public string? Map { get; private init; }

    /// <summary>Whether it counts for XP, statistics, quests and the league, and uses up everything that was paid for one battle.</summary>
    public bool IsRanked { get; private init; } = true;

    /// <summary>Whether the player keeps its rewards, and sees them afterwards.</summary>
    public bool IsPaid { get; private init; } = true;

    /// <summary>Whether neither points nor time end it.</summary>
    public bool IsEndless { get; private init; }

    /// <summary>
    /// Whether bots, contests, treasures and power-ups appear by themselves, and the screen announces them. Otherwise a script guides the player, and
    /// introduces each of them at the right moment.
    /// </summary>
    public bool IsWholeRound { get; private init; } = true;

    /// <summary>Whether players may leave at any time, and do so when their machine sleeps.</summary>
    public bool MayLeave { get; private init; } = true;

    /// <summary>Whether players' armies can die. Otherwise they get back the soldiers they lose, and always keep a last one.</summary>
    public bool CanPlayersFall { get; private init; } = true;

    /// <summary>
    /// Whether bots are there to be beaten: easy ones that find everybody, never grow, and have only the heroes and cards that they are given.
    /// </summary>
    public bool DoBotsSpar { get; private init; }

    /// <summary>How long new armies can't be harmed, as a share of the usual time.</summary>
    public (float Players, float Bots) Protection { get; private init; } = (1, 1);

    /// <summary>The names of the bots.</summary>
    public IReadOnlyList<string> BotNames { get; private init; } = BotData.BotPlayers;
}
