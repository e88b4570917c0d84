using PlayMode = Skirmora.GameState.PlayMode;

namespace Skirmora;

/// <summary>What a match counts, pays and has. Whoever plays a part in it asks here, and not which match it is.</summary>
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

    /// <summary>The rules of the match in which the player is or was last.</summary>
    public static MatchRules Now => Of(GameState.Instance?.CurrentPlayMode ?? PlayMode.Battle);

    static MatchRules Of(PlayMode mode) =>
        OfModes.GetValueOrDefault(mode) ?? throw new ArgumentOutOfRangeException(nameof(mode), $"The mode {mode} has no line in MatchRules.");

    /// <summary>
    /// Whether the player joins a match of this mode that somebody else has opened; one that never ends only if the player's own numbers ask for it.
    /// </summary>
    public static bool MayJoin(PlayMode mode) =>
        OfModes.GetValueOrDefault(mode) is { MayStrangersOpen: true } rules && (!rules.IsEndless || Balancing.Instance.IsEndless);

    /// <summary>Says on the way into the match what it is about.</summary>
    public string Goal { get; private init; } = "Panel.Match.Goal";

    /// <summary>
    /// Players meet in such matches: whoever comes into a room for one plays by its rules. A hostile player may open one, too, so it must do no harm
    /// to a player who wanted a usual battle.
    /// </summary>
    public bool MayStrangersOpen { get; private init; }

    /// <summary>The only map for it; none where each match may have another.</summary>
    public string? Map { get; private init; }

    /// <summary>It counts: for XP, statistics, quests and the league, and what was paid for one battle ends with it.</summary>
    public bool IsRanked { get; private init; } = true;

    /// <summary>The player keeps what it has brought, and sees that after it.</summary>
    public bool IsPaid { get; private init; } = true;

    /// <summary>Neither points nor time end it.</summary>
    public bool IsEndless { get; private init; }

    /// <summary>
    /// Bots, contests, treasures and power-ups come by themselves, and the screen tells of them. Else somebody leads through the battle, and
    /// brings each thing when its moment has come.
    /// </summary>
    public bool IsWholeRound { get; private init; } = true;

    /// <summary>The player may go whenever he likes, and does so when the machine sleeps.</summary>
    public bool MayLeave { get; private init; } = true;

    /// <summary>Else players get back what they lose, and always keep a last soldier.</summary>
    public bool CanPlayersFall { get; private init; } = true;

    /// <summary>Bots are there to be beaten: easy ones that find everybody, never grow, and have only the heroes and cards that they are given.</summary>
    public bool DoBotsSpar { get; private init; }

    /// <summary>The share of the usual time for which nobody can harm an army that has just come.</summary>
    public (float Players, float Bots) Protection { get; private init; } = (1, 1);

    /// <summary>What bots are called.</summary>
    public IReadOnlyList<string> BotNames { get; private init; } = BotData.BotPlayers;
}
