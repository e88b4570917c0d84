/*
 * Adds small plants and beach finds to the atlas as standing pictures, with their foot near y = 0
 * and negative y upwards. Bushes, grass and flowers each have a helper that fixes what their
 * variants share, so a variant is only a shape or a set of colours. Shells, starfish and stump are
 * drawn in place.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Bushes, grass, flowers, shells and other small things for meadows and beaches.</summary>
static class Plants
{
    static readonly SKColor Bush = new(0x58, 0xA8, 0x45), DarkBush = new(0x3A, 0x8A, 0x52), Grass = new(0x6C, 0xAE, 0x3C);

    public static void Add(Atlas atlas)
    {
        // The game finds these two among the trees.
        atlas.AddStanding("tree/leaf/3", 2.5f, brush =>
            DrawBush(brush, "M-34,0 Q-42,-16 -28,-22 Q-26,-38 -9,-35 Q4,-46 16,-34 Q32,-34 31,-18 Q42,-10 32,0 Q0,8 -34,0 Z", Bush));
        atlas.AddStanding("tree/fir/4", 2.5f, brush =>
            DrawBush(brush, "M-26,0 Q-34,-14 -21,-20 Q-16,-34 0,-30 Q18,-36 22,-20 Q34,-12 25,0 Q0,7 -26,0 Z", DarkBush));
        atlas.AddStanding("grass/0", outline: 0, brush => DrawGrass(brush, "M-11,0 L-15,-13 L-6,-6 L-2,-20 L3,-7 L12,-15 L9,0 Z"));
        atlas.AddStanding("grass/1", outline: 0, brush => DrawGrass(brush, "M-7,0 L-10,-10 L-3,-5 L1,-15 L4,-4 L9,-8 L7,0 Z"));
        atlas.AddStanding("grass/2", outline: 0, brush =>
            DrawGrass(brush, "M-16,0 L-20,-11 L-11,-6 L-9,-19 L-2,-7 L4,-23 L7,-7 L15,-17 L14,0 Z"));
        AddFlower(atlas, 0, new(0xFF, 0xF7, 0xE8), Palette.Gold);
        AddFlower(atlas, 1, new(0xE8, 0x5A, 0x4C), new(0x5A, 0x2E, 0x2A));
        AddFlower(atlas, 2, new(0x9C, 0x78, 0xDC), Palette.Gold);
        atlas.AddStanding("shell/0", outline: 0, brush =>
        {
            brush.Shape("M0,0 Q-13,-3 -12,-12 Q-6,-18 0,-17 Q6,-18 12,-12 Q13,-3 0,0 Z", new(0xF6, 0xC4, 0xB0), 3);
            brush.Line("M0,-2 L-6,-13 M0,-2 V-14 M0,-2 L6,-13", new(0xC8, 0x86, 0x78), 1.5f);
        });
        atlas.AddStanding("shell/1", outline: 0, brush =>
        {
            brush.Shape("M-12,0 Q-13,-10 -3,-12 Q8,-13 15,-3 Q10,2 -12,0 Z", new(0xF3, 0xE2, 0xC0), 3);
            brush.Line("M-5,-11 Q-2,-5 -4,-1 M2,-12 Q5,-6 3,-1", new(0xC0, 0xA0, 0x78), 1.5f);
        });
        atlas.AddStanding("starfish", outline: 0, brush =>
            brush.Shape("M0,-17 L4,-10 L13,-11 L7,-5 L10,2 L1,-2 L-8,3 L-6,-5 L-13,-10 L-4,-10 Z", new(0xF0, 0x8A, 0x4E), 3));
        atlas.AddStanding("stump", 2.5f, brush =>
        {
            brush.Shadow(new(3, 0), 21, 8);
            brush.Shape("M-13,-20 L-18,1 Q0,8 18,1 L13,-20 Z", new(0x8A, 0x5A, 0x36), 5);
            // The cut reaches 13.5 to each side and so hides the straight top edge of the trunk,
            // which spans 13 to each side at the same height.
            using var cut = Shapes.Oval(0, -20, 13.5f, 6.5f);
            brush.Shape(cut, new(0xE0, 0xB5, 0x7A), 0);
            using var ring = Shapes.Oval(0, -20, 7, 3);
            brush.Line(ring, new(0xB0, 0x80, 0x4C), 1.6f);
        });
    }

    static void DrawBush(Brush brush, string shape, SKColor colour)
    {
        brush.Shadow(new(3, 0), 33, 10);
        brush.Shape(shape, colour, 8);
        // The highlights have fixed places and reach up to -27 - 4 = -31, so a new shape must be
        // tall enough to lie under them.
        brush.Oval(new(-13, -23), 7, 5, colour.Mixed(SKColors.White, .2f));
        brush.Oval(new(9, -27), 6, 4, colour.Mixed(SKColors.White, .2f));
    }

    static void DrawGrass(Brush brush, string shape) => brush.Shape(shape, Grass, 2.5f);

    static void AddFlower(Atlas atlas, int number, SKColor petals, SKColor heart) => atlas.AddStanding($"flower/{number}", outline: 0, brush =>
    {
        foreach (var (x, height) in (ReadOnlySpan<(float, float)>)[(-8, 12), (7, 17)])
        {
            // Stems start at .6 of the flower's x and so lean outwards: one from -4.8 to -8, the
            // other from 4.2 to 7. The flower is drawn afterwards and covers the stem's end.
            brush.Pole($"M{x * .6f},0 L{x},{-height}", Grass, 2);
            using var flower = Petals(x, -height);
            brush.Shape(flower, petals, 2);
            brush.Oval(new(x, -height), 2.1f, 1.9f, heart);
        }
    });

    /// <summary>
    /// Five circles stand 72 degrees apart, the first straight up, each 3.7 from the middle.
    /// Neighbours are about 4.3 apart with a radius of 2.9, so they overlap. They leave a gap of .8
    /// around the middle, which the circle put before them fills.
    /// </summary>
    static SKPath Petals(float x, float y) => Shapes.Cloud(Enumerable.Range(0, 5)
        .Select(petal => Shapes.Polar(petal * 72 - 90, 3.7f))
        .Select(petal => (x + petal.X, y + petal.Y, 2.9f))
        .Prepend((x, y, 3)));
}
