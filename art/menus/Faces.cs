/*
 * Registers a blue soldier's portrait for each Mood and a round avatar for each army and hero.
 * Soldier supplies the factory that builds a SoldiersFace, and Portraits calls for the figure when
 * a callback draws. Army and hero avatars share the prefix "avatar/", so their names must differ.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A soldier's portrait in his moods, and the round faces by which players know each other.</summary>
static class Faces
{
    const float AvatarRadius = 46;

    public static void Add(Atlas atlas)
    {
        foreach (var mood in Enum.GetValues<Mood>())
            atlas.Add($"portrait/soldier/{mood.ToString().ToLowerInvariant()}", new(-120, -150, 120, 90),
                canvas => Portraits.Draw(canvas, new("soldier", Tints.Blue, Soldier("blue", mood))));
        foreach (var (army, colour, _) in Palette.Armies)
            AddAvatar(atlas, army, colour.Mixed(Tints.Night, .55f), Soldier(army, Mood.Neutral));
        foreach (var hero in Hero.All)
            AddAvatar(atlas, hero.Name, hero.Badge, hero.Make);
    }

    public static Func<Puppet, Pose, Warrior> Soldier(string army, Mood mood)
    {
        // First throws if no army has this name, and does so when Soldier is called, before the
        // factory runs.
        var (_, colour, border) = Palette.Armies.First(known => known.Name == army);
        return (puppet, pose) => new SoldiersFace(puppet, pose, colour, border, mood);
    }

    static void AddAvatar(Atlas atlas, string name, SKColor background, Func<Puppet, Pose, Warrior> make) =>
        atlas.AddFixed($"avatar/{name}", new(-48, -48, 48, 48), canvas =>
        {
            using var disc = Shapes.Circle(0, 0, AvatarRadius);
            using var brush = new Brush(canvas, 0);
            brush.Fill(disc, background);
            // The clip follows the background and cuts the bust to the same disc.
            canvas.ClipPath(disc, antialias: true);
            Portraits.DrawBust(canvas, scale: 1.2f, height: 62, make);
        });
}
