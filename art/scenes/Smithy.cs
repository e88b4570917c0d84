/*
 * Adds the parts of the forge as separate pictures: bricks, furnace, anvil, a blade in two
 * colourings, and the smith in one frame for each pose in Strike. The still parts are drawn by
 * brush methods in their own coordinates. The smith gets a scaled canvas and a new puppet for
 * every frame, so no state passes from one frame to the next.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The forge of the cutscene: its fire, an anvil with a blade, and the smith.</summary>
static class Smithy
{
    static readonly SKColor Stone = new(0x5A, 0x46, 0x56), Iron = new(0x5D, 0x66, 0x74),
        Ember = new(0xFF, 0x8A, 0x2A), Heart = new(0xFF, 0xD8, 0x5A), Hot = new(0xFF, 0xB0, 0x3A);

    // Pixels for a hundredth of a soldier's height.
    const float SmithScale = 3.6f;

    /// <summary>At rest, with the hammer behind him, in mid-swing, and on the blade.</summary>
    static readonly Pose[] Strike =
    [
        new() { Swing = .2f, HeadNod = -.1f },
        new() { Swing = -1.1f, Lift = 2, Lean = -.2f, Twist = .4f, HeadNod = -.1f },
        new() { Swing = .3f, TrailFrom = -1.1f, Lean = .1f, HeadNod = -.1f },
        new() { Swing = 1.05f, TrailFrom = -.3f, Lift = -1, Lean = .24f, Twist = -.15f, HeadNod = -.15f },
    ];

    public static void Add(Atlas atlas)
    {
        atlas.Add("cutscene/bricks", new(-150, -80, 150, 120), 0, DrawBricks);
        atlas.Add("cutscene/furnace", new(-240, -420, 240, 30), 6, DrawFurnace);
        atlas.Add("cutscene/anvil", new(-240, -40, 240, 190), 6, DrawAnvil);
        // Hot and cold share one drawing and one area, so either can take the other's place
        // without a jump.
        atlas.Add("cutscene/blade/hot", new(-240, -60, 240, 60), 5, brush => DrawBlade(brush, Hot, Heart));
        atlas.Add("cutscene/blade/cold", new(-240, -60, 240, 60), 5, brush => DrawBlade(brush, Palette.Steel, Palette.White));
        for (var frame = 0; frame < Strike.Length; frame++)
        {
            // The order of Strike gives the frame numbers, so a pose added in the middle shifts
            // the later ones.
            var pose = Strike[frame];
            atlas.Add($"cutscene/smith/{frame}", new(-480, -640, 480, 140), canvas =>
            {
                // After scaling, the area reaches 133 units to each side and 178 above the pivot,
                // which leaves room for the swung hammer.
                canvas.Scale(SmithScale);
                using var brush = new Brush(canvas, 2);
                new Smith(new(brush, MathF.PI / 2), pose).Draw();
            });
        }
    }

    /// <summary>A few stones that show through the plaster.</summary>
    static void DrawBricks(Brush brush)
    {
        (float X, float Y, float Width)[] stones = [(-120, -60, 110), (0, -60, 96), (-60, -4, 118), (68, -4, 60), (-14, 52, 104)];
        // X and Y are a stone's upper left corner. Rows are 56 apart and stones 46 high, which
        // leaves joints of 10.
        foreach (var (x, y, width) in stones)
        {
            using var stone = Shapes.RoundBox(SKRect.Create(x, y, width, 46), 10);
            brush.Fill(stone, Stone.Shaded());
            brush.Inside(stone, () =>
            {
                // The clip is set before the move, so the lighter copy slides up and left inside
                // the stone and leaves a dark rim, 3 wide at the right and 5 high at the bottom.
                // The next stone relies on Inside to undo the move.
                brush.Canvas.Translate(-3, -5);
                brush.Fill(stone, Stone);
            });
        }
    }

    static void DrawFurnace(Brush brush)
    {
        brush.Shape("M-210,10 V-250 Q-200,-390 0,-395 Q200,-390 210,-250 V10 Z", new(0x8C, 0x7C, 0x86), 16);
        // Line breaks in these texts merely separate numbers and commands in the path data.
        brush.Line("""
            M-150,-300 L-180,-350 M-75,-345 L-92,-385 M0,-355 V-392 M75,-345 L92,-385 M150,-300 L180,-350
            M-205,-180 H-155 M-205,-90 H-155 M155,-180 H205 M155,-90 H205
            """, new(0x5E, 0x50, 0x5C), 6);
        using var mouth = SKPath.ParseSvgPathData("M-150,10 V-190 Q-140,-310 0,-312 Q140,-310 150,-190 V10 Z");
        brush.Shape(mouth, new(0x3A, 0x16, 0x18), 0);
        // The flames run to the edges of the mouth and are cut off there. They go from large to
        // small, with tips at -236, -150 and -66, so that the hottest colour lies in front.
        brush.Inside(mouth, () =>
        {
            brush.Fill("""
                M-150,10 V-90 Q-120,-60 -104,-130 Q-80,-100 -58,-190 Q-30,-130 -8,-236
                Q24,-150 50,-200 Q70,-110 98,-150 Q114,-80 150,-100 V10 Z
                """, Ember);
            brush.Fill("""
                M-120,10 Q-110,-40 -84,-70 Q-62,-30 -40,-120 Q-18,-70 2,-150
                Q26,-80 44,-112 Q62,-40 86,-76 Q110,-30 118,10 Z
                """, Heart);
            brush.Fill("M-60,10 Q-40,-20 -20,-56 Q0,-20 14,-66 Q34,-16 56,10 Z", Palette.White);
        });
    }

    /// <summary>Its pivot is the middle of the face that the hammer strikes.</summary>
    static void DrawAnvil(Brush brush)
    {
        // The two moves add up: the block is drawn at 90 and the anvil at 90 - 84 = 6. That brings
        // the anvil's upper edge, at -6, to the pivot's height, and its foot to 90, just over the
        // block's top at 88.
        brush.Canvas.Translate(0, 90);
        brush.Shape("M-70,60 L-52,44 H52 L70,60 L78,-2 H-78 Z", Palette.Wood.Times(.8f), 8);
        brush.Canvas.Translate(0, -84);
        brush.Shape("M-90,84 Q-30,84 -34,44 Q-40,26 -96,22 Q-170,16 -200,-6 H120 Q122,24 60,30 Q32,34 34,50 Q34,84 90,84 Z", Iron, 10);
        brush.Fill("M-176,0 H112 V6 H-156 Z", Iron.Mixed(SKColors.White, .35f));
    }

    static void DrawBlade(Brush brush, SKColor steel, SKColor light)
    {
        brush.Shape("M-210,0 L-176,-17 H66 V17 H-176 Z", steel, 5);
        brush.Fill("M-186,-3 L-172,-9 H62 V-3 Z", light);
        // Guard, grip and knob each cover the end of the part before, from the blade towards the
        // right.
        brush.Shape("M66,-38 H82 V38 H66 Z", Palette.Gold, 4);
        brush.Shape("M82,-10 H142 V10 H82 Z", Palette.Leather, 4);
        using var knob = Shapes.Circle(152, 0, 15);
        brush.Shape(knob, Palette.Gold, 4);
    }
}
