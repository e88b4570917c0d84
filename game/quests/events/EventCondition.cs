using System.Text.Json.Nodes;

namespace Skirmora;

public sealed record EventCondition(IngameEventCondition Type, int Value)
{
    public static EventCondition ParseCondition(JsonNode? json) => new(Enum.Parse<IngameEventCondition>(json.Text("Type")), json.Int("Value"));

    /// <param name="first">The leader's points.</param>
    /// <param name="second">The points of the next player.</param>
    public bool Holds(uint first, uint second) => Type switch
    {
        IngameEventCondition.PointsFirstOver => first > Value,
        IngameEventCondition.PointsFirstToNextOver => first > (long)second + Value,
        IngameEventCondition.PointsFirstToFinish => first > MatchRules.Now.PointsToWin - Value,
        _ => false,
    };
}
