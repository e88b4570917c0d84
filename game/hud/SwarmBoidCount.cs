namespace Skirmora.UI;

/// <summary>A bar that shows a swarm's progress towards the next strength level.</summary>
public sealed class SwarmBoidCount : Image
{
    readonly Filling filling;

    public SwarmBoidCount() : base("bar/back")
    {
        var fill = new Image("bar/green") { Stretch = Vector2.One, Size = new(-8, -8), Fill = 0 };
        Size = new(120, 22);
        Children.Add(fill);
        Components.Add(filling = new(fill));
    }

    public void SetBoidCount(int boidCount, int maxBoidCount) => filling.Share = Math.Clamp((float)boidCount / maxBoidCount, 0, 1);

    /// <summary>Moves the bar smoothly to its new length. Soldiers join one by one, so a tween for each would create a lot of garbage.</summary>
    sealed class Filling(Image fill) : Component, IFrame
    {
        const float Haste = 4;

        public float Share { get; set; }

        void IFrame.Frame() => fill.Fill = float.Lerp(fill.Fill, Share, 1 - MathF.Exp(-Haste * Time.Delta));
    }
}
