using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>An event from the catalogue.</summary>
public sealed class IngameEvent
{
    public int ID { get; private init; }
    [Unused] public IngameEventType Type { get; private init; }

    /// <summary>The length of the event and of the pause after it, in seconds.</summary>
    public int Duration { get; private init; }
    public int Cooldown { get; private init; }

    /// <summary>A text key.</summary>
    public string Name { get; private init; } = "";

    /// <inheritdoc cref="Name"/>
    [Unused]
    public string Description { get; private init; } = "";

    /// <summary>The name of the icon's picture.</summary>
    [Unused]
    public string Icon { get; private init; } = "";

    /// <summary>The event begins when all conditions in any one of these lists are met.</summary>
    public List<List<EventCondition>> Conditions { get; } = [];
    [Unused] public List<EventGoal> Goals { get; private init; } = [];

    /// <summary>The rewards by receiver: "Hunter" or "Target".</summary>
    public Dictionary<string, Reward> Rewards { get; } = [];

    public static IngameEvent Parse(JsonNode? json)
    {
        var parsed = new IngameEvent
        {
            ID = json.Int("ID"),
            Type = Enum.Parse<IngameEventType>(json.Text("Type", nameof(IngameEventType.HeadHunter))),
            Duration = json.Int("Duration"),
            Cooldown = json.Int("Cooldown"),
            Name = json.Text("Name"),
            Description = json.Text("Description"),
            Icon = json.Text("Icon"),
            Goals = [.. (json.List("Goals") ?? []).Select(EventGoal.ParseGoal)],
        };
        foreach (var conditions in json.List("Conditions") ?? [])
            parsed.Conditions.Add([.. ((JsonArray)conditions!).Select(EventCondition.ParseCondition)]);
        foreach (var (receiver, reward) in json.Object("Rewards") ?? [])
            parsed.Rewards.Add(receiver, Reward.Parse(reward)!);
        return parsed;
    }

    /// <param name="firstPlayerScore">The leader's score.</param>
    /// <param name="secondPlayerScore">The next player's score.</param>
    public bool CheckConditions(uint firstPlayerScore, uint secondPlayerScore)
    {
        foreach (var conditions in Conditions)
        {
            var hold = true;
            foreach (var condition in conditions)
                hold &= condition.Holds(firstPlayerScore, secondPlayerScore);
            if (hold)
                return true;
        }
        return false;
    }
}
