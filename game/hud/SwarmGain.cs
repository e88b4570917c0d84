namespace Skirmora.UI;

/// <summary>How many free soldiers have joined a swarm. Those that come soon after each other are counted together.</summary>
public sealed class SwarmGain : Caption
{
    const float SecondsShown = 0.9f, FadeTime = 0.3f;

    int total;

    public SwarmGain() : base("", 38) => (Align, Size, Color, Alpha) = (Spot.Left, new(120, 44), Color.Of(0xFFE066), 0);

    /// <param name="count">0 if the swarm is as large as it can get.</param>
    public void Add(int count)
    {
        total = Alpha > 0 ? total + count : count;
        Text = count > 0 ? $"+{total}" : "MAX";
        this.StopTweens();
        (Alpha, LocalScale) = (1, Vector3.One);
        this.PunchScale(0.3f, 0.3f, vibrato: 4);
        this.FadeTo(0, FadeTime).After(SecondsShown);
    }
}
