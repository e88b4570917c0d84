namespace Skirmora.Environments;

/// <summary>Makes rain or petals drift over everything that the camera sees.</summary>
/// <param name="kind">The name of the pictures of the drops or petals.</param>
public sealed class Weather(string kind) : Component, IFrame
{
    /// <summary>The number of drops at the highest quality.</summary>
    const int Count = 260;

    /// <summary>A drawing order above everything that stands on the ground.</summary>
    const short Order = 60;

    /// <summary>In a view larger than this, drops would be too small to see, so there are none.</summary>
    const float FarthestView = 70;

    /// <summary>The camera's size in the largest view that the drops fill.</summary>
    const float LargestView = 54;

    struct Drop
    {
        public Sprite Sprite;

        /// <summary>Where in the area it starts, from 0 to 1.</summary>
        public Vector2 Start;
        public float Speed;
    }

    /// <summary>The speed to the right and up the map, in units per second, and how far the drops or petals sway to each side.</summary>
    readonly (Vector2 Speed, float Sway) drift = kind == "rain" ? (new(-16, -75), 0) : (new(3.5f, -3), 2);

    readonly SceneObject air = new("air");
    Drop[] drops = [];

    /// <summary>The area around the middle of the view. Drops that leave it on one side return on the other.</summary>
    static Vector2 Area => 2 * Camera.ReachOf(LargestView) / new Vector2(1, Camera.GroundRise);

    protected override void Activated()
    {
        if (drops.Length > 0)
            return;
        Object.Children.Add(air);
        drops = new Drop[(int)(Count * OptionController.DrawnShare)];
        foreach (ref var drop in drops.AsSpan())
        {
            drop = new()
            {
                Sprite = new() { Picture = Dice.Effects.Pick(Pictures.Frames("weather/" + kind)), Order = Order },
                Start = new Vector2(Dice.Effects.Float(), Dice.Effects.Float()),
                Speed = Dice.Effects.Float(0.8f, 1.2f),
            };
            air.Children.Add(new(kind) { Components = { drop.Sprite } });
        }
    }

    void IFrame.Frame()
    {
        if (Camera.Main is not { } camera)
            return;
        air.IsActiveSelf = camera.Size < FarthestView;
        var (middle, area) = (Helpers.Vector3ToVector2(camera.Center), Area);
        foreach (ref var drop in drops.AsSpan())
        {
            var time = Time.Now * drop.Speed;
            var sway = drift.Sway * Time.Wave(time, 1, drop.Start.X * MathF.Tau);
            var way = new Vector2((float)(drift.Speed.X * time % area.X), (float)(drift.Speed.Y * time % area.Y));
            var away = drop.Start * area + way + new Vector2(sway, 0) - middle;
            away -= area * Vector2.Round(away / area);
            drop.Sprite.Object.LocalPosition = Helpers.Vector2ToVector3(middle + away);
            drop.Sprite.Roll = 30 * sway;
        }
    }
}
