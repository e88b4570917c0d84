namespace Skirmora.UI;

/// <summary>A bar that shows how far a swarm has come within its strength level.</summary>
public sealed class SwarmBoidCount : Image
{
    readonly Image fill = new("bar/green") { Stretch = Vector2.One, Size = new(-8, -8), Fill = 0 };
    Tween? filling;
    float share;

    public SwarmBoidCount() : base("bar/back")
    {
        Size = new(120, 22);
        Children.Add(fill);
    }

    public void SetBoidCount(int boidCount, int maxBoidCount)
    {
        var newShare = Math.Clamp((float)boidCount / maxBoidCount, 0, 1);
        if (newShare == share)
            return;
        share = newShare;
        filling?.Stop();
        filling = fill.FillTo(share, 1);
    }
}
