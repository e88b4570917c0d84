namespace Skirmora.UI;

/// <summary>Arrows around a swarm's marker: they fly outwards when the swarm gains a strength level, and inwards when it loses one.</summary>
public sealed class SwarmArrows : SceneObject
{
    const int Count = 8;

    /// <summary>How far the arrows fly.</summary>
    const float Way = 3.5f;

    readonly Sprite[] arrows = new Sprite[Count];
    Tween? flight;
    float start, end;
    Color color;

    public SwarmArrows() : base("arrows")
    {
        for (var i = 0; i < Count; i++)
        {
            arrows[i] = new("ground/heading") { Lies = true, Order = -1 };
            Children.Add(new() { Components = { arrows[i] } });
        }
        IsActiveSelf = false;
    }

    Action Land => field ??= () => IsActiveSelf = false;

    /// <param name="radius">The marker's radius.</param>
    /// <param name="times">How many times the arrows fly.</param>
    public void Fly(bool isOutwards, float radius, float seconds, int times, Color color)
    {
        flight?.Stop();
        IsActiveSelf = true;
        for (var i = 0; i < Count; i++)
            arrows[i].Object.LocalAngle = 360f / Count * i + (isOutwards ? 0 : 180);
        (start, end) = isOutwards ? (radius, radius + Way) : (radius + Way, radius);
        this.color = color;
        flight = this.Tween(this, 0, 1, seconds / times, static (arrows, share) => arrows.Show(share))
            .Eased(Ease.Linear).Repeat(times).OnEnd(Land);
    }

    void Show(float share)
    {
        var distance = float.Lerp(start, end, share);
        for (var i = 0; i < Count; i++)
        {
            arrows[i].Color = color.WithAlpha(1 - share);
            arrows[i].Object.LocalPosition = Helpers.PolarToCartVec3(90 - 360f / Count * i, distance);
        }
    }
}
