/*
 * Draws eight faces and names each by its index in Faces. A face method first calls Viking for the
 * head, beard and helmet, then lays eyes, mouth and extras over it, so the order of calls decides
 * what covers what. Each draws a detail for both halves of the face, and OpenMouth serves the
 * faces that show teeth and tongue. Coordinates are centred on the head, within an area of 64 to
 * each side.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>
/// The faces that players make at each other, "emoji/0" and so on: a viking's head from the front, large enough to be read at a glance.
/// </summary>
static class EmojiSheet
{
    const string Head = "M-39,-22 C-45,30 -26,50 0,50 C26,50 45,30 39,-22 Z";
    const string Beard = "M-41,2 C-42,36 -24,56 0,56 C24,56 42,36 41,2 C37,15 26,20 15,16 C7,12 -7,12 -15,16 C-26,20 -37,15 -41,2 Z";
    const string Helmet = "M-43,-14 C-43,-44 -22,-55 0,-55 C22,-55 43,-44 43,-14 C28,-22 -28,-22 -43,-14 Z";
    const string Band = "M-42,-16 C-27,-24 27,-24 42,-16";

    static readonly SKColor Mouth = new(0x7A, 0x22, 0x2A), Tongue = new(0xF0, 0x6A, 0x7A), Tears = new(0x5C, 0xC4, 0xF2), Heart = new(0xEE, 0x3A, 0x52),
        Fury = new(0xF0, 0x7A, 0x5E), Fear = new(0xC4, 0xD6, 0xEC);

    /// <summary>
    /// The position is the number in the name: Laughing is "emoji/0" and Leaving "emoji/7". A face
    /// inserted in the middle renumbers those after it.
    /// </summary>
    static readonly Action<Brush>[] Faces = [Laughing, Furious, Crying, Teasing, InLove, Scared, Greeting, Leaving];

    public static void Draw(Atlas atlas)
    {
        for (var i = 0; i < Faces.Length; i++)
        {
            // A variable of its own for each round, because the delegate would otherwise capture
            // i, which is 8 once the loop has ended.
            var face = Faces[i];
            atlas.AddWhole($"emoji/{i}", new(-64, -64, 64, 64), canvas =>
            {
                using var brush = new Brush(canvas, 3);
                // Shrinks the face a little towards the middle, which leaves room for outlines:
                // the flag's edge at 61 comes to 59.8 of the 64 available.
                canvas.Scale(.98f);
                face(brush);
            });
        }
    }

    /// <summary>
    /// Works from back to front. The horns come first so that the helmet hides their roots, and the
    /// beard goes over the chin before the nose is set above it. The band is one line drawn twice,
    /// 11 wide and then 6, which leaves 2.5 of outline on either side.
    /// </summary>
    static void Viking(Brush brush, SKColor skin)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            brush.Canvas.Save();
            brush.Canvas.Scale(side, 1);
            brush.Shape("M34,-20 C52,-20 61,-36 57,-59 C49,-47 39,-44 28,-44 Z", Palette.Horn, 4);
            brush.Canvas.Restore();
        }
        brush.Shape(Head, skin, 4);
        brush.Shape(Beard, Palette.Beard, 4);
        brush.Shape(Helmet, Palette.Steel, 5);
        brush.Line(Band, Palette.Outline, 11);
        brush.Line(Band, Palette.Gold, 6);
        brush.Oval(new(0, 11), 7.5f, 6, skin.Times(.84f));
    }

    /// <summary>
    /// Runs draw twice, first mirrored and then plain, so callers give only the half where x is
    /// positive. The scaling comes before the callback, so a move inside it is mirrored too, and
    /// Restore undoes it before the next side.
    /// </summary>
    static void Each(Brush brush, Action draw)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            brush.Canvas.Save();
            brush.Canvas.Scale(side, 1);
            draw();
            brush.Canvas.Restore();
        }
    }

    static void Eyes(Brush brush, float size) => Each(brush, () =>
    {
        // Slightly taller than wide: size 7 gives radii of 7 and 8.4. The light is mirrored with
        // the eye, so it sits towards the nose on both sides.
        brush.Oval(new(15, 0), size, size * 1.2f, Palette.Outline);
        brush.Oval(new(13, -3), size * .35f, size * .35f, SKColors.White);
    });

    static void Laughing(Brush brush)
    {
        Viking(brush, Palette.Skin);
        Each(brush, () =>
        {
            brush.Line("M7,4 Q15,-9 23,4", Palette.Outline, 5);
            brush.Shape("M34,0 C45,8 48,19 41,23 C33,24 31,14 34,0 Z", Tears, 2);
        });
        OpenMouth(brush, "M-20,20 Q0,26 20,20 Q18,46 0,46 Q-18,46 -20,20 Z");
    }

    /// <summary>An open mouth with teeth above and a tongue below.</summary>
    static void OpenMouth(Brush brush, string shape)
    {
        using var mouth = SKPath.ParseSvgPathData(shape);
        // The line is centred on the edge and the fill then covers its inner half, so 2.5 of the 5
        // remain visible around the mouth.
        brush.Line(mouth, Palette.Outline, 5);
        brush.Fill(mouth, Mouth);
        brush.Inside(mouth, () =>
        {
            // Teeth and tongue have fixed places and rely on the clip to fit the mouth. A new
            // shape should keep within 24 of the middle and start below 14, or the teeth will not
            // fill its top. The tongue spans 37 to 55, so a mouth that ends at 42 shows just its
            // upper 5.
            brush.Fill("M-24,14 H24 V27 Q0,31 -24,27 Z", SKColors.White);
            brush.Oval(new(0, 46), 12, 9, Tongue);
        });
    }

    static void Furious(Brush brush)
    {
        Viking(brush, Fury);
        Each(brush, () =>
        {
            brush.Oval(new(15, 3), 5.5f, 6, Palette.Outline);
            // Drawn after the eye so that the slanting brow cuts into its top; the end near the
            // nose is the lower one, which makes the look angry.
            brush.Line("M5,-1 L26,-11", Palette.Outline, 7);
        });
        using var teeth = Shapes.RoundBox(new(-19, 24, 19, 41), 6);
        brush.Line(teeth, Palette.Outline, 6);
        brush.Fill(teeth, SKColors.White);
        // The upright lines divide the 38 of width into four teeth of 9.5, and the level one parts
        // the upper row from the lower.
        brush.Line("M-9.5,24 V41 M0,24 V41 M9.5,24 V41 M-19,32.5 H19", Palette.Outline, 2.5f);
    }

    static void Crying(Brush brush)
    {
        Viking(brush, Palette.Skin);
        Each(brush, () =>
        {
            brush.Shape("M9,4 H22 C25,20 26,34 24,46 C20,51 14,50 12,46 C13,32 12,18 9,4 Z", Tears, 2);
            // The closed lid comes after the stream of tears to hide its flat upper end.
            brush.Line("M7,0 Q15,8 23,0", Palette.Outline, 5);
            brush.Line("M8,-12 L24,-6", Palette.Outline, 4);
        });
        using var mouth = SKPath.ParseSvgPathData("M-11,42 Q-10,25 0,25 Q10,25 11,42 Q0,36 -11,42 Z");
        brush.Line(mouth, Palette.Outline, 5);
        brush.Fill(mouth, Mouth);
    }

    static void Teasing(Brush brush)
    {
        Viking(brush, Palette.Skin);
        // The two eyes differ, a wink on the left and an open eye on the right, so Each is not
        // used here.
        brush.Line("M-24,-2 L-9,3 L-24,8", Palette.Outline, 5);
        brush.Oval(new(15, 0), 8.5f, 10, Palette.Outline);
        brush.Oval(new(13, -3), 3.2f, 3.2f, SKColors.White);
        brush.Line("M-18,24 Q0,34 18,24", Palette.Outline, 5);
        // The arc's radius of 9 is half the tongue's width of 18, which gives a round tip that
        // ends at 51.
        brush.Shape("M-3,29 H15 V42 A9,9 0 0 1 -3,42 Z", Tongue, 2.5f);
        brush.Line("M6,31 V41", Tongue.Times(.7f), 2.5f);
    }

    static void InLove(Brush brush)
    {
        Viking(brush, Palette.Skin);
        Each(brush, () =>
        {
            // Moves the heart, drawn around its own middle, to the eye; on the mirrored side the
            // same 17 leads to the left.
            brush.Canvas.Translate(17, 0);
            brush.Shape("M0,13 C-16,2 -13,-11 -6,-11 C-2,-11 0,-8 0,-6 C0,-8 2,-11 6,-11 C13,-11 16,2 0,13 Z", Heart, 2);
        });
        OpenMouth(brush, "M-17,22 Q0,28 17,22 Q15,42 0,42 Q-15,42 -17,22 Z");
    }

    static void Scared(Brush brush)
    {
        Viking(brush, Fear);
        Each(brush, () =>
        {
            // Outline, white and pupil are stacked, and the white is 2.5 smaller each way, which
            // leaves an even ring.
            brush.Oval(new(15, 0), 13, 14, Palette.Outline);
            brush.Oval(new(15, 0), 10.5f, 11.5f, SKColors.White);
            brush.Oval(new(13, 1), 3.5f, 4, Palette.Outline);
        });
        using var mouth = SKPath.ParseSvgPathData("M-15,42 Q-17,25 0,25 Q17,25 15,42 Q8,37 4,42 Q0,37 -4,42 Q-8,37 -15,42 Z");
        brush.Line(mouth, Palette.Outline, 5);
        brush.Fill(mouth, Mouth);
    }

    static void Greeting(Brush brush)
    {
        Viking(brush, Palette.Skin);
        Eyes(brush, 7);
        OpenMouth(brush, "M-16,22 Q0,28 16,22 Q14,42 0,42 Q-14,42 -16,22 Z");
        // The hand is drawn around its own origin. Nothing restores the canvas here, so the hand
        // has to remain the last part.
        brush.Canvas.Translate(42, 40);
        brush.Canvas.RotateDegrees(16);
        foreach (var finger in (ReadOnlySpan<string>)["M-9,0 V-14", "M-3,0 V-18", "M3,0 V-18", "M9,0 V-14", "M-11,6 L-17,-2"])
            brush.Pole(finger, Palette.Skin, 6);
        // The palm is filled without an outline to hide the roots of the fingers, which start
        // inside it; the line below then adds an edge at the sides and bottom alone.
        using var palm = Shapes.RoundBox(new(-12, -4, 12, 16), 8);
        brush.Fill(palm, Palette.Skin);
        brush.Line("M-12,5 Q-12,16 0,16 Q12,16 12,4", Palette.Outline, 3);
    }

    static void Leaving(Brush brush)
    {
        Viking(brush, Palette.Skin);
        Each(brush, () => brush.Line("M8,3 H22", Palette.Outline, 5));
        brush.Line("M-11,34 Q0,26 11,34", Palette.Outline, 5);
        brush.Pole("M36,56 L43,4", Palette.Oak, 5);
        // The flag follows the pole and covers its upper end.
        brush.Shape("M42,2 Q51,-5 61,1 L57,26 Q48,20 39,27 Z", SKColors.White, 3);
    }
}
