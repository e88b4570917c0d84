using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Something that the player can do for rubies.</summary>
public sealed class PreOfferwallTask(PreOfferwallType type)
{
    /// <summary>Tasks below this number pay once, all others again and again.</summary>
    const int FirstRepeated = 10;

    public PreOfferwallType Type => type;

    public PreOfferwallState State { get; private set; }

    DateTime Started { get; set; }

    static TimeSpan Delay => TimeSpan.FromSeconds(Math.Max(1, Balancing.Instance.PreOfferwallStandardRewardDelay));

    /// <summary>From 0 to 1, while it is in progress. A player who has set back the clock doesn't have to wait longer.</summary>
    public float Progress =>
        TimeController.GetServerOrLocalUtcTime() - Started is var gone && gone >= TimeSpan.Zero ? (float)Math.Min(1, gone / Delay) : 1;

    public void Begin() => (State, Started) = (PreOfferwallState.Pending, TimeController.GetServerOrLocalUtcTime());

    public void Finish() => State = (int)type < FirstRepeated ? PreOfferwallState.Done : PreOfferwallState.Open;

    /// <summary>The task has failed.</summary>
    public void Reset() => State = PreOfferwallState.Open;

    public JsonObject GetJson() => new()
    {
        ["type"] = (int)type,
        ["state"] = (int)State,
        ["started"] = State == PreOfferwallState.Pending ? new DateTimeOffset(Started, TimeSpan.Zero).ToUnixTimeSeconds() : -1,
    };

    public void Load(JsonNode? record)
    {
        State = record.Int("state") is > 0 and <= (int)PreOfferwallState.Done and var state ? (PreOfferwallState)state : PreOfferwallState.Open;
        Started = DateTime.UnixEpoch.AddSeconds(Math.Clamp(record.Long("started"), 0, uint.MaxValue));
    }
}
