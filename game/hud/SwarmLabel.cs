namespace Skirmora.UI;

/// <summary>What hangs over a swarm: whose it is, how strong it is, and how near to the next level.</summary>
public sealed class SwarmLabel : Element
{
    const float SecondsOfIntroduction = 3.5f;

    readonly LevelBurst burst = new() { Place = new(-70, 0) };
    readonly IngameGameFeedback feedback = new();
    readonly Caption introduction = new("", 36) { Place = new(0, 100), Size = new(400, 46), Alpha = 0 };

    public SwarmLabel()
    {
        Children.Add(burst);
        Children.Add(Count);
        Children.Add(Strength);
        Children.Add(PlayerName);
        Children.Add(Counter);
        Children.Add(Gain);
        Children.Add(feedback);
        Children.Add(introduction);
        Children.Add(new UILiveMissionPlayer { Element = { Place = new(0, 44) } });
        Components.Add(new LabelInView());
        Components.Add(new SetCrown(PlayerName));
    }

    public SetSwarmPlayerName PlayerName { get; } = new() { Place = new(0, 44) };
    public SwarmStrength Strength { get; } = new() { Place = new(-70, 0), Components = { new SwarmThreat() } };
    public SwarmBoidCount Count { get; } = new() { Place = new(16, 0) };
    public SwarmCounterText Counter { get; } = new() { Place = new(16, -22) };
    public SwarmGain Gain { get; } = new() { Place = new(86, 0) };

    /// <summary>Celebrates a new strength level of the player.</summary>
    public void Celebrate() => burst.Play();

    /// <summary>Tells the player for a moment that this is the own army.</summary>
    public void Introduce()
    {
        introduction.Text = Texts.Get("Tutorial.Army");
        introduction.PopUp();
        introduction.FadeTo(0, 0.5f).After(SecondsOfIntroduction);
    }
}
