namespace Skirmora.UI;

/// <summary>The label above a swarm: its owner, its strength level, and the progress to the next one.</summary>
public sealed class SwarmLabel : Element
{
    const float SecondsOfIntroduction = 3.5f;

    readonly LevelBurst burst = new();
    readonly Caption introduction = new("", 36) { Place = new(0, 118), Size = new(400, 46), Alpha = 0 };
    readonly Element bar;

    public SwarmLabel()
    {
        bar = BattleSign.Hold(SignRank.Army, reach: 130, Count, Strength, PlayerName, Counter);
        bar.Components.Add(new SetCrown(PlayerName));
        // The player's own label is so close to the army that a click on it is meant for the ground.
        bar.Get<BattleSign>()!.Goal = () => GetInParents<SwarmController>() is { IsOwnPlayerSwarm: false } enemy ? enemy.GetSwarmPosition() : null;
        bar.Children.Add(new UILiveMissionPlayer { Element = { Place = new(0, 62) } });
        // Keep these signs close to the bar. Otherwise, a sign could end up below the bar, cover the soldiers, and get stuck there.
        foreach (var news in (Element[])[Gain, new IngameGameFeedback(), introduction])
            bar.Children.Add(BattleSign.Hold(SignRank.News, reach: 100, news));
        Children.Add(burst);
        Children.Add(bar);
    }

    public SetSwarmPlayerName PlayerName { get; } = new() { Place = new(0, 44) };
    public SwarmStrength Strength { get; } = new() { Place = new(-70, 0), Components = { new SwarmThreat() } };
    public SwarmBoidCount Count { get; } = new() { Place = new(16, 0) };
    public SwarmCounterText Counter { get; } = new() { Place = new(16, -22) };
    public SwarmGain Gain { get; } = new() { Place = new(86, 0) };

    /// <summary>Whether the label is visible. It is hidden if there is no room for it.</summary>
    public bool IsSeen => bar.Get<BattleSign>()!.IsSeen;

    /// <summary>Sets how far the label may move to make room for others. Above a larger swarm, it may move farther.</summary>
    /// <param name="radius">The swarm's radius, in world units.</param>
    public void FitTo(float radius) => bar.Get<BattleSign>()!.Reach = 130 + 16 * radius;

    /// <summary>Celebrates a new strength level.</summary>
    public void Celebrate()
    {
        burst.Place = bar.Place + Strength.Place;
        burst.Play();
    }

    /// <summary>Shows the player for a moment which army is theirs.</summary>
    public void Introduce()
    {
        introduction.Text = Texts.Get("Tutorial.Army");
        introduction.PopUp();
        introduction.FadeTo(0, 0.5f).After(SecondsOfIntroduction);
    }
}
