using Skirmora.SwarmLogic;

namespace Skirmora.UI;

/// <summary>What hangs over a swarm: whose it is, how strong it is, and how near to the next level.</summary>
public sealed class SwarmLabel : Element
{
    readonly Caption feedback = IngameGameFeedback.Build();

    public SwarmLabel()
    {
        feedback.Place = new(0, 60);
        Children.Add(Count);
        Children.Add(Strength);
        Children.Add(PlayerName);
        Children.Add(Counter);
        Children.Add(Gain);
        Children.Add(feedback);
    }

    public SetSwarmPlayerName PlayerName { get; } = new() { Place = new(0, 44) };
    public SwarmStrength Strength { get; } = new() { Place = new(-70, 0), Components = { new SwarmThreat() } };
    public SwarmBoidCount Count { get; } = new() { Place = new(16, 0) };
    public SwarmCounterText Counter { get; } = new() { Place = new(16, -22) };
    public SwarmGain Gain { get; } = new() { Place = new(146, 0) };
}
