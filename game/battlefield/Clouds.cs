namespace Skirmora.Environments;

/// <summary>Makes the shadows of clouds drift over the map. Only shown at the highest quality.</summary>
/// <param name="area">The width and depth of the ground that they drift over.</param>
public sealed class Clouds(Vector2 area) : Component, IFrame
{
    const int Count = 7;
    const float Darkness = 0.13f;

    /// <summary>The speed of the shadows along each axis, in units per second.</summary>
    const float ScrollSpeed = 2.5f;

    readonly List<(SceneObject Shadow, Vector2 Start)> clouds = [];

    protected override void Activated()
    {
        if (OptionController.DrawnShare < 1 || clouds.Count > 0)
            return;
        for (var i = 0; i < Count; i++)
        {
            var size = Dice.Effects.Float(5, 9);
            var shadow = new Sprite("ground/shadow") { Lies = true, Alpha = Darkness, Stretch = new(size * 1.6f, size) };
            clouds.Add((new("cloud") { Components = { shadow } }, new Vector2(Dice.Effects.Float(), (float)i / Count) * area));
            Object.Children.Add(clouds[^1].Shadow);
        }
    }

    void IFrame.Frame()
    {
        var way = Time.Now * ScrollSpeed;
        foreach (var (shadow, start) in clouds)
            shadow.LocalPosition = new((float)((start.X + way) % area.X) - area.X / 2, 0, (float)((start.Y + way) % area.Y) - area.Y / 2);
    }
}
