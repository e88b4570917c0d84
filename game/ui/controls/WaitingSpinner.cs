namespace Skirmora.UI;

/// <summary>A ring of dots with a light running around it, shown while the player has to wait.</summary>
public sealed class WaitingSpinner : Element
{
    const int Count = 10;

    /// <summary>How many seconds the light takes to go round once.</summary>
    const float SecondsOfARound = 1;

    readonly Image[] dots = new Image[Count];

    public WaitingSpinner()
    {
        Size = new(150, 150);
        for (var i = 0; i < Count; i++)
        {
            var (x, y) = MathF.SinCos(MathF.Tau * i / Count);
            Children.Add(dots[i] = new("dot") { Place = 56 * new Vector2(x, y), Size = new(30, 30) });
        }
    }

    public override void Arrange()
    {
        var light = Time.Real / SecondsOfARound % 1;
        for (var i = 0; i < Count; i++)
            dots[i].Alpha = 1 - (float)((light - (double)i / Count + 1) % 1);
    }
}
