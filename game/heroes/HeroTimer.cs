using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Limits how long a hero leads the army. The time starts again whenever a hero is made the leader.</summary>
public sealed class HeroTimer
{
    public const string StartKey = "StartTime";

    /// <summary>Raised with the hero's id when his time is up.</summary>
    public static Signal<int> OnHeroTimerEnded { get; } = new();

    /// <summary>When the current hero became the leader; null if there hasn't been one yet.</summary>
    public DateTime? StartTime { get; private set; }

    /// <summary>Never negative, whatever a server says.</summary>
    public int DurationInMinutes { get; private set => field = Math.Max(0, value); }

    /// <summary>True from when a hero becomes the leader until <see cref="OnHeroTimerEnded"/> is raised for him.</summary>
    public bool IsTimerRunning { get; private set; }

    public void Restart() =>
        (StartTime, DurationInMinutes, IsTimerRunning) = (TimeController.GetServerOrLocalUtcTime(), Balancing.Instance.HeroTimerDurationInMinutes, true);

    /// <summary>The time left; negative once it is up.</summary>
    public TimeSpan GetTimeLeft() =>
        StartTime is { } start ? start.AddMinutes(DurationInMinutes) - TimeController.GetServerOrLocalUtcTime() : TimeSpan.Zero;

    /// <summary>Raises the event once if the time is up. Called while the player is in the menu.</summary>
    public void UpdateTimer(int heroId)
    {
        if (!TimeController.IsTimeKnown)
            return;
        if (StartTime is { } start)
            StartTime = TimeController.NoLaterThanNow(start);
        if (!IsTimerRunning || GetTimeLeft() > TimeSpan.Zero)
            return;
        IsTimerRunning = false;
        OnHeroTimerEnded.Raise(heroId);
    }

    public JsonObject Serialize() => new()
    {
        [StartKey] = StartTime is { } start ? Json.Seconds(start) : -1,
        ["DurationInMinutes"] = DurationInMinutes,
        ["IsTimerRunning"] = IsTimerRunning,
    };

    public void Deserialize(JsonNode? json)
    {
        StartTime = json.Long(StartKey, -1) is >= 0 and <= uint.MaxValue and var seconds ? DateTime.UnixEpoch.AddSeconds(seconds) : null;
        DurationInMinutes = json.Int("DurationInMinutes");
        IsTimerRunning = json.Bool("IsTimerRunning");
    }
}
