namespace Skirmora.UI;

/// <summary>Rays that fill a whole screen. They are drawn as shapes, because no picture would be sharp at that size.</summary>
public sealed class Rays : Element
{
    const int Count = 12;

    /// <summary>The width of a ray in degrees, as in the picture "shine".</summary>
    const float Width = 16;

    public Rays()
    {
        for (var i = 0; i < Count; i++)
        {
            Children.Add(new Image
            {
                Stretch = Vector2.One,
                Color = Color.Of(0x2E4A8C),
                FillWay = FillWay.Clockwise,
                Fill = Width / 360,
                LocalAngle = 360f * i / Count,
            });
        }
    }

    /// <summary>Builds a golden glow for the middle of the rays.</summary>
    public static Image BuildGlow(float size) => new("shine") { Size = new(size), LocalAngle = Width / 2 };
}
