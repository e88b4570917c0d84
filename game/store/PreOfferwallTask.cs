using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>A task that earns the player rubies.</summary>
public sealed class PreOfferwallTask(PreOfferwallType type)
{
    /// <summary>Tasks with this number or a higher one can be repeated.</summary>
    const int FirstRepeated = 10;

    public PreOfferwallType Type => type;

    public PreOfferwallState State { get; private set; }

    DateTime Started { get; set; }

    static TimeSpan Delay => TimeSpan.FromSeconds(Math.Max(1, Balancing.Instance.PreOfferwallStandardRewardDelay));

    /// <summary>The progress of a pending task, from 0 to 1. If the clock was set back, the task completes at once.</summary>
    public float Progress =>
        TimeController.GetServerOrLocalUtcTime() - Started is var gone && gone >= TimeSpan.Zero ? (float)Math.Min(1, gone / Delay) : 1;

    public void Begin() => (State, Started) = (PreOfferwallState.Pending, TimeController.GetServerOrLocalUtcTime());

    public void Finish() => State = (int)type < FirstRepeated ? PreOfferwallState.Done : PreOfferwallState.Open;

    /// <summary>Makes a failed task available again.</summary>
    public void Reset() => State = PreOfferwallState.Open;

    public JsonObject GetJson() => new()
    {
        ["state"] = (int)State,
        ["started"] = State == PreOfferwallState.Pending ? Json.Seconds(Started) : -1,
    };

    public void Load(JsonNode? record)
    {
        State = record.Int("state") is > 0 and <= (int)PreOfferwallState.Done and var state ? (PreOfferwallState)state : PreOfferwallState.Open;
        Started = record.Date("started");
    }
}
