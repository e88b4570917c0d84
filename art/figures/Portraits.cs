using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The heroes' heads and shoulders on round badges, for the menus.</summary>
static class Portraits
{
    const float Radius = 72, Scale = 1.65f;

    // Height of the badge's centre above the hero's feet, in hundredths of his height.
    const float Centre = 52;

    // From the front, turned a little to the right.
    const float Facing = 2.75f;

    static readonly Pose Pose = new()
    {
        HeadNod = -.22f,
        HeadTurn = .1f,
        WeaponHand = new(-27, 25, -6),
        WeaponAim = new(-.3f, 1, .1f),
        ShieldHand = new(24, 0, 8)
    };

    public static void Draw(Atlas atlas)
    {
        foreach (var hero in Hero.All)
            atlas.Add($"portrait/{hero.Name}", new(-120, -150, 120, 90), canvas => Draw(canvas, hero));
    }

    public static void Draw(SKCanvas canvas, Hero hero)
    {
        using var brush = new Brush(canvas, 4);
        using var badge = Outlines.Chain([(new(0, 0), Radius)]);
        brush.Shape(badge, Palette.Gold, 6);
        brush.Oval(new(0, 0), Radius - 6, Radius - 6, Palette.Outline);
        brush.Oval(new(0, 0), Radius - 9, Radius - 9, hero.Badge);

        // The lower half of the badge clips the figure, which may rise above the upper one.
        using var inside = Outlines.Chain([(new(0, 0), Radius - 9), (new(0, -120), 140)]);
        canvas.ClipPath(inside, antialias: true);
        DrawBust(canvas, Scale, Centre, hero.Make);
    }

    /// <param name="height">How high the picture's middle is above the feet, in hundredths of a soldier's height.</param>
    public static void DrawBust(SKCanvas canvas, float scale, float height, Func<Puppet, Pose, Warrior> make)
    {
        canvas.Scale(scale);
        canvas.Translate(0, height);
        using var figure = new Brush(canvas, 2.6f);
        make(new Puppet(figure, Facing), Pose).DrawWithoutShadow();
    }
}
