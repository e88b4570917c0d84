using System.Text.Json.Nodes;

namespace Skirmora;

public sealed record EventGoal(IngameEventGoal Type, int Value)
{
    public static EventGoal ParseGoal(JsonNode? json) => new(Enum.Parse<IngameEventGoal>(json.Text("Type")), json.Int("Value"));
}
