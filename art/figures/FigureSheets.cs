/*
 * Fills the atlas with every action, facing and frame of the soldiers, heroes, beasts and engines.
 * Each public method names its figures, picks a scale and a list of moves, and passes a function
 * that draws one pose to Add. Add decides which frames need a drawing and which can share one, and
 * Draw sets up the canvas, brush and puppet for it. The methods also record in Strides how far one
 * run cycle carries a figure, except for the free men, who have no run, and the dragon.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The sheets of everything that walks, rolls or flies in an army.</summary>
static class FigureSheets
{
    // Pixels for a hundredth of a soldier's height.
    const float SoldierScale = .54f, FreeManScale = .46f, HeroScale = .64f, GoatScale = .6f, DragonScale = .9f, EngineScale = .7f;

    /// <summary>
    /// Not affected by the figure's scale, which is applied inside the drawing. The origin lies 176
    /// below the top and 80 above the bottom.
    /// </summary>
    static readonly SKRectI Bounds = new(-128, -176, 128, 80);

    /// <summary>Clockwise from up, an eighth of a turn each.</summary>
    static readonly string[] Facings = ["up", "up-right", "right", "down-right", "down", "down-left", "left", "up-left"];

    public static void Soldiers(Atlas atlas)
    {
        // Must use the same scale as the drawings, or the feet slide. RunStride is 2 * 17 / .25 =
        // 136, so 73.44 pixels for a soldier before Units converts it.
        atlas.Strides["soldier/run"] = Units(Moves.RunStride, SoldierScale);
        foreach (var (army, colour, border) in Palette.Armies)
            Add(atlas, $"soldier/{army}", SoldierScale, Moves.All, (puppet, pose) => new Soldier(puppet, pose, colour, border).Draw());
    }

    /// <summary>The soldiers who are waiting for an army.</summary>
    public static void FreeMen(Atlas atlas)
    {
        foreach (var look in FreeMan.All)
            Add(atlas, $"soldier/{look.Name}", FreeManScale, Moves.FreeMan, (puppet, pose) => new FreeMan(puppet, pose, look).Draw());
    }

    public static void Heroes(Atlas atlas)
    {
        atlas.Strides["hero/run"] = Units(Moves.RunStride, HeroScale);
        foreach (var hero in Hero.All)
            Add(atlas, $"hero/{hero.Name}", HeroScale, Moves.Heroes, (puppet, pose) => hero.Make(puppet, pose).Draw());
    }

    /// <summary>The beasts and siege engines that accompany an army.</summary>
    public static void Companions(Atlas atlas)
    {
        atlas.Strides["goat/run"] = atlas.Strides["golden-goat/run"] = Units(GoatPose.Stride, GoatScale);
        atlas.Strides["catapult/run"] = atlas.Strides["ballista/run"] = Units(EnginePose.Stride, EngineScale);
        Add(atlas, "goat", GoatScale, GoatPose.All, (puppet, pose) => new Goat(puppet, pose, GoatCoat.Terror).Draw());
        Add(atlas, "golden-goat", GoatScale, GoatPose.All, (puppet, pose) => new Goat(puppet, pose, GoatCoat.Golden).Draw());
        Add(atlas, "dragon", DragonScale, DragonPose.All, (puppet, pose) => new Dragon(puppet, pose).Draw());
        Add(atlas, "catapult", EngineScale, EnginePose.All, (puppet, pose) => new Catapult(puppet, pose).Draw());
        Add(atlas, "ballista", EngineScale, EnginePose.All, (puppet, pose) => new Ballista(puppet, pose).Draw());
    }

    static float Units(float length, float scale) => MathF.Round(length * scale / Sheet.PixelsPerUnit, 2);

    /// <summary>Adds a figure's actions in all eight facings; those to the left are mirror images of those to the right.</summary>
    static void Add<T>(Atlas atlas, string figure, float scale, Move<T>[] moves, Action<Puppet, T> draw)
    {
        atlas.FewShades = true;
        // Maps a pose and a view to the name first drawn with them. Poses such as EnginePose are
        // records and compare by value, so a ballista's first "run" and "shoot" frames reuse its
        // "idle" drawing. The draw function must therefore depend on nothing but the puppet and
        // the pose.
        var drawn = new Dictionary<(T, int), string>();
        foreach (var move in moves)
            for (var facing = 0; facing < Facings.Length; facing++)
                for (var frame = 0; frame < move.Frames.Length; frame++)
                {
                    var name = $"{figure}/{move.Name}/{Facings[facing]}/{frame}";
                    var pose = move.Frames[frame];
                    var mirrored = facing > 4;
                    // Facings 5, 6 and 7 become 3, 2 and 1. Those came earlier in the loop, so a
                    // mirrored facing finds its drawing already there and never adds one.
                    var view = move.SeenFrom(mirrored ? 8 - facing : facing);
                    if (drawn.TryAdd((pose, view), name))
                        atlas.Add(name, Bounds, canvas => Draw(canvas, scale, view, puppet => draw(puppet, pose)));
                    else
                        atlas.Share(name, drawn[(pose, view)], mirrored);
                }
    }

    static void Draw(SKCanvas canvas, float scale, int view, Action<Puppet> draw)
    {
        canvas.Scale(scale);
        using var brush = new Brush(canvas, outline: 3.6f);
        // View 0 looks up, 2 to the right and 4 down, an eighth of a turn each.
        draw(new Puppet(brush, view * MathF.PI / 4));
    }
}
