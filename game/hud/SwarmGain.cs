namespace Skirmora.UI;

/// <summary>How many free soldiers have joined a swarm. Those that come soon after each other are counted together.</summary>
public sealed class SwarmGain : Caption
{
    /// <summary>Stands in place of a number when a swarm is as large as it can get.</summary>
    public const string Full = "MAX";

    const float SecondsShown = 0.9f, FadeTime = 0.3f;

    int total;

    public SwarmGain() : base("", 38) => (Align, Size, Alpha) = (Spot.Left, new(120, 44), 0);

    /// <param name="count">0 if the swarm is as large as it can get.</param>
    public void Add(int count)
    {
        total = Alpha > 0 ? total + count : count;
        Text = count > 0 ? $"+{total}" : Full;
        this.StopTweens();
        (Alpha, LocalScale) = (1, Vector3.One);
        this.PunchScale(0.3f, 0.3f, vibrato: 4);
        this.FadeTo(0, FadeTime).After(SecondsShown);
    }

    /// <summary>The swarm has lost soldiers since.</summary>
    public void Forget()
    {
        this.StopTweens();
        Alpha = 0;
    }
}
