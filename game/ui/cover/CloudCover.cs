namespace Skirmora.UI;

/// <summary>Clouds that close over the whole screen from both sides.</summary>
sealed class CloudCover : Element
{
    /// <summary>How far clouds reach beyond their half of the screen.</summary>
    const float Overhang = 270;

    /// <summary>How far the two halves sway.</summary>
    const float Sway = 9;

    /// <summary>The size of each half.</summary>
    const int Reach = 1800, Height = 1300;

    /// <summary>The greatest screen height that the clouds cover at normal size. On a taller screen they are enlarged.</summary>
    const float TallestScreen = 1200;

    static readonly Vector2 Grid = new(290, 128);
    static readonly Color Sky = Color.Of(0xA9D8F2);

    readonly Element left, right;

    public CloudCover()
    {
        Stretch = Vector2.One;
        var places = new Dice(7);
        Children.Add(left = Half(places, -1));
        Children.Add(right = Half(places, 1));
        Alpha = 0;
    }

    /// <summary>How far the clouds have closed, from 0 to 1.</summary>
    public float Closed
    {
        get;
        set
        {
            field = value;
            Alpha = value > 0 ? 1 : 0;
            Visuals.AreCovered = value == 1;
            GetInParents<Canvas>()?.HidesOthers = value == 1;
        }
    }

    static Element Half(Dice places, int side)
    {
        var half = new Element();
        half.Children.Add(new Image { Color = Sky, Size = new(Reach, Height), Place = new(side * (Reach / 2f - Sway), 0) });
        for (var row = 0; row * Grid.Y < Height; row++)
            for (var x = row % 2 * Grid.X / 2; x < Reach; x += Grid.X)
                half.Children.Add(new Image($"cloud/{places.Int(0, 3)}")
                {
                    Place = new Vector2(side * x, Height / 2 - row * Grid.Y) + places.InCircle(40),
                    LocalScale = new(places.Float(0.9f, 1.3f)),
                    Color = Color.Lerp(Sky, Color.White, row * Grid.Y / Height),
                });
        return half;
    }

    /// <summary>Adapts the clouds to the size of the window, and makes them sway a little.</summary>
    public override void Arrange()
    {
        var scale = Math.Max(1, Extent.Y / TallestScreen);
        left.LocalScale = right.LocalScale = new(scale);
        var way = (1 - Closed) * (Extent.X / 2 + Overhang * scale);
        var sway = Sway * Time.Wave(Time.Real, 0.8f);
        left.Place = new(sway - way, 0);
        right.Place = new(way - sway, 0);
    }
}
