using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Runs competitions that last some days, in which players try to raise one of their statistics. The tuning file sets the time, the statistic and the
/// goal.
/// </summary>
public sealed class CompetitionController : Component
{
    const string ValueKey = "CompetitionStartedValue", TicksKey = "CompetitionStartedTicks", ReachedKey = "CompetitionReachedTicks", EnteredKey = "CompetitionEntered";

    /// <summary>Statistics that can't be used for a competition, because they aren't simple counts.</summary>
    static readonly PlayerStatsType[] Uncounted = [PlayerStatsType.None, PlayerStatsType.FavoriteActiveSkill, PlayerStatsType.FavoriteBuff, PlayerStatsType.TotalPlaytime];

    uint startedValue;
    DateTime startedAt, reachedAt;

    /// <summary>Raised when a competition has begun, or the server has told the game of one under way.</summary>
    public static Signal OnCompetitionBegun { get; } = new();

    public static CompetitionController? Instance { get => field.OrNone(); private set; }

    static Balancing Tuning => Balancing.Instance;

    static DateTime Now => TimeController.Instance?.CurrentServerUTCTime ?? Time.Utc;

    static DateTime Start => Helpers.TimeFromUnixTimestamp(Tuning.CompetitionStartUnixTimestamp);

    static DateTime End => Helpers.TimeFromUnixTimestamp(Tuning.CompetitionEndUnixTimestamp);

    /// <summary>The statistic that the current competition is about; None if there is no competition.</summary>
    public PlayerStatsType CurrentCompetitionType { get; private set; } = PlayerStatsType.None;

    /// <summary>Whether the server has received the player's result.</summary>
    public bool HasEntered { get; private set; }

    /// <summary>The player's progress since the competition began; 0 if a saved game with a lower value has been loaded since.</summary>
    public uint Progress => PlayerStats.Instance?.GetScore(CurrentCompetitionType) is { } score && score > startedValue ? score - startedValue : 0;

    public bool IsReached => CurrentCompetitionType != PlayerStatsType.None && Progress >= Tuning.CompetitionTarget;

    /// <summary>How long the player took to reach the goal, or has been competing so far.</summary>
    public TimeSpan TimeTaken => (IsReached && reachedAt > startedAt ? reachedAt : Now) - startedAt;

    public TimeSpan TimeLeft => End - Now;

    /// <summary>The value of the player's statistic when the competition began.</summary>
    public uint GetCompetitionStartedValue() => startedValue;

    [Unused] public DateTime GetCompetitionStartedDateTime() => startedAt;

    protected override void Created() => Instance = this;

    protected override void Activated() => Hear(TimeController.OnTickAction, InitCompetition);

    /// <summary>Starts and ends the competition by the server's clock, but not before the saved game with the player's statistics is loaded.</summary>
    void InitCompetition()
    {
        var isRunning = SaveController.Instance is { SavegameLoaded: true } && TimeController.Instance is { ServerTimeIsAvailable: true }
            && !Uncounted.Contains(Tuning.CompetitionType) && Now > Start && Now < End;
        var isNew = isRunning && CurrentCompetitionType == PlayerStatsType.None;
        CurrentCompetitionType = isRunning ? Tuning.CompetitionType : PlayerStatsType.None;
        if (isRunning && startedAt < Start)
        {
            (startedAt, reachedAt, HasEntered) = (Now, default, false);
            startedValue = PlayerStats.Instance?.GetScore(CurrentCompetitionType) ?? 0;
            SaveController.Instance?.Save();
        }
        else if (IsReached && reachedAt < startedAt)
        {
            reachedAt = Now;
            SaveController.Instance?.Save();
        }
        if (isNew)
            OnCompetitionBegun.Raise();
    }

    /// <summary>Starts a competition at once, so that the gallery can show it.</summary>
    internal void Announce(PlayerStatsType type, uint goal, int days)
    {
        (Tuning.CompetitionType, Tuning.CompetitionTarget) = (type, goal);
        Tuning.CompetitionStartUnixTimestamp = Helpers.UnixTimestampFromDateTime(Now) - 1;
        Tuning.CompetitionEndUnixTimestamp = Helpers.UnixTimestampFromDateTime(Now.AddDays(days));
        (CurrentCompetitionType, startedAt, startedValue) = (type, Now, PlayerStats.Instance?.GetScore(type) ?? 0);
    }

    /// <summary>Sends the result to the server. The email address isn't stored anywhere else.</summary>
    /// <param name="answered">Called with whether the server has accepted the result.</param>
    public void Enter(string email, string hashtag, Action<bool> answered) => ServerCommunicationController.Instance?.EnterCompetition(
        Tuning.CompetitionStartUnixTimestamp, email, hashtag, Progress, (int)TimeTaken.TotalMinutes, isKept =>
        {
            if (isKept)
            {
                HasEntered = true;
                SaveController.Instance?.Save();
            }
            answered(isKept);
        });

    public JsonObject SaveValues() => new()
    {
        [ValueKey] = startedValue,
        [TicksKey] = $"{startedAt.Ticks}",
        [ReachedKey] = $"{reachedAt.Ticks}",
        [EnteredKey] = HasEntered,
    };

    public void LoadValues(JsonObject record)
    {
        startedValue = (uint)Math.Clamp(record.Long(ValueKey), 0, uint.MaxValue);
        (startedAt, reachedAt, HasEntered) = (ReadTime(TicksKey), ReadTime(ReachedKey), record.Bool(EnteredKey));

        DateTime ReadTime(string key) => new(Math.Clamp(record.Long(key), 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
    }
}
