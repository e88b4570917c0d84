/*
 * Registers the large surfaces of screens in the atlas, nearly all of them stretched between
 * borders. Shapes that mustn't be distorted, such as nails, folded ribbon ends and round corners,
 * therefore have to lie within the borders passed along with the size. Relief comes from drawing
 * the same box two or three times with one edge moved, so later calls cover earlier ones. Sheet
 * serves both parchment and speech bubble, Tab both states of a tab, and Ribbon runs once for each
 * entry of Tints.Marks.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Frames, title ribbons, tabs, bubbles and the veil behind dialogs.</summary>
static class Panels
{
    static readonly SKColor DarkWood = Tints.Wood.Times(.8f);

    public static void Add(Atlas atlas)
    {
        atlas.AddStretched("panel/wood", new(128, 128), new(44, 44, 44, 44), Wood);
        atlas.AddStretched("panel/parchment", new(72, 72), new(24, 24, 24, 24), (canvas, area) => Sheet(canvas, area, Tints.Parchment, 17));
        atlas.AddStretched("panel/row", new(48, 48), new(16, 16, 16, 16), (canvas, area) =>
        {
            // The darker box shows 3 units below the lighter one, so the row looks raised.
            // "panel/slot" leaves its dark strip at the top instead and looks hollow.
            Box.Fill(canvas, area, 12, Tints.Parchment.Times(.8f));
            Box.Fill(canvas, area with { Bottom = area.Bottom - 3 }, 12, new(0xFF, 0xF6, 0xDF));
        });
        atlas.AddStretched("panel/slot", new(48, 48), new(16, 16, 16, 16), (canvas, area) =>
        {
            Box.Fill(canvas, area, 12, new(0xA9, 0x8C, 0x5C));
            Box.Fill(canvas, area with { Top = area.Top + 3 }, 12, new(0xDC, 0xC3, 0x92));
        });
        atlas.AddStretched("panel/field", new(48, 48), new(16, 16, 16, 16), (canvas, area) =>
        {
            Box.Fill(canvas, area, 12, Palette.Outline);
            Box.Fill(canvas, SKRect.Inflate(area, -3, -3), 9, new(0xFF, 0xFB, 0xF0));
        });
        atlas.AddStretched("panel/night", new(72, 72), new(24, 24, 24, 24),
            (canvas, area) => new Box(Tints.Night, 16, 5).Draw(canvas, area));
        atlas.AddStretched("panel/tip", new(48, 48), new(18, 18, 18, 18),
            (canvas, area) => Box.Fill(canvas, area, 14, Palette.Outline.WithAlpha(215)));
        // Of the width 168 the borders take 64 on each side, which holds the folded ends: the
        // right one begins at 124, beyond the border's start at 104. The 40 in the middle stretch.
        foreach (var (name, colour) in Tints.Marks)
            atlas.AddStretched($"ribbon/{name}", new(168, 76), new(64, 30, 64, 34), (canvas, area) => Ribbon(canvas, area, colour));
        atlas.AddStretched("tab/active", new(72, 56), new(26, 26, 26, 10), (canvas, area) => Tab(canvas, area, Tints.Parchment));
        atlas.AddStretched("tab/idle", new(72, 56), new(26, 26, 26, 10), (canvas, area) => Tab(canvas, area, DarkWood));
        atlas.AddStretched("bubble", new(72, 72), new(28, 28, 28, 28), (canvas, area) => Sheet(canvas, area, new(0xFF, 0xFB, 0xF0), 22));
        // Fixed, unlike the bubble itself, so the tail keeps its shape however large the bubble
        // grows.
        atlas.AddFixed("bubble/tail", new(-24, -8, 24, 32), Tail);
        atlas.AddStretched("vignette", new(96, 60), new(2, 2, 2, 2), DrawVignette);
        // One even colour, so stretching can't show; the area isn't needed.
        atlas.AddStretched("veil", new(8, 8), new(2, 2, 2, 2), (canvas, _) => canvas.Clear(new SKColor(0x14, 0x0E, 0x1C, 170)));
    }

    /// <summary>Darkness that leaves the middle of the screen free.</summary>
    static void DrawVignette(SKCanvas canvas, SKRect area)
    {
        var dark = new SKColor(0x0C, 0x24, 0x14, 215);
        // Scaling and then moving by 1 maps -1 to 1 onto the whole area, whatever its proportions:
        // (-1, -1) lands at (0, 0) and (1, 1) at (96, 60). The round gradient becomes an ellipse
        // that fits the picture. The order matters, since the move counts in scaled units.
        canvas.Scale(area.Width / 2, area.Height / 2);
        canvas.Translate(1, 1);
        // The corners are √2 = 1.414 from the centre, so a radius of 1.42 makes them almost fully
        // dark. The middle of an edge is at 1 / 1.42 = .70 of the radius and gets an alpha of
        // about 76; nothing is darkened within .45.
        using var soft = SKShader.CreateRadialGradient(
            default, 1.42f, [dark.WithAlpha(0), dark.WithAlpha(90), dark], [.45f, .75f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = soft };
        canvas.DrawRect(-1, -1, 2, 2, paint);
    }

    static void Wood(SKCanvas canvas, SKRect area)
    {
        // Draw returns the rectangle of the box's face. Grain and nails are placed from it, not
        // from the area, so they follow if the box's measures change.
        var face = new Box(Tints.Wood, 24, 9, 4).Draw(canvas, area);
        using var grain = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2, Color = Tints.Wood.Times(.84f) };
        // The radius shrinks with the inset, to 17.7 and 13.5, so that the lines follow the
        // rounded corners.
        foreach (var inset in (ReadOnlySpan<float>)[9, 15])
            canvas.DrawRoundRect(SKRect.Inflate(face, -inset, -inset), 24 - inset * .7f, 24 - inset * .7f, grain);
        using var brush = new Brush(canvas, 2);
        foreach (var x in (ReadOnlySpan<float>)[face.Left + 15, face.Right - 15])
            foreach (var y in (ReadOnlySpan<float>)[face.Top + 15, face.Bottom - 15])
            {
                using var nail = Shapes.Circle(x, y, 5);
                brush.Shape(nail, Palette.Gold);
            }
    }

    /// <summary>A sheet of paper with a thin outline and a darker lower edge.</summary>
    static void Sheet(SKCanvas canvas, SKRect area, SKColor colour, float radius)
    {
        var body = SKRect.Inflate(area, -3, -3);
        // The outline's radius is larger by the 3 units of the inset, so it stays equally thick
        // round the corners.
        Box.Fill(canvas, area, radius + 3, Palette.Outline);
        Box.Fill(canvas, body, radius, colour.Times(.86f));
        Box.Fill(canvas, body with { Bottom = body.Bottom - 5 }, radius, colour);
    }

    /// <summary>A banner whose ends are folded behind it.</summary>
    static void Ribbon(SKCanvas canvas, SKRect area, SKColor colour)
    {
        using var brush = new Brush(canvas, 3);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            canvas.Save();
            // For -1 this mirrors the canvas about the middle of the area, so the same path,
            // written for the right end, also draws the left one. Restore undoes it before the
            // next side.
            canvas.Scale(side, 1, area.MidX, 0);
            var end = area.Right - 4;
            // The end is 164 for the width 168. Sizes are whole numbers, so no decimal comma of
            // the current culture can get into the path text.
            brush.Shape($"M{end - 40},19 H{end} L{end - 13},45 L{end},72 H{end - 24} Z", colour.Times(.82f), 4);
            // The shaded fold between end and banner. The banner is drawn later and reaches down
            // to 62, which leaves the part from there to 72 visible.
            brush.Shape($"M{end - 38},58 H{end - 24} V72 Z", colour.Times(.42f), 0);
            canvas.Restore();
        }
        var box = new Box(colour, 8, 6);
        // The banner comes last to hide the inner parts of both ends. Draw runs first because
        // Gloss needs the face that it returns.
        box.Gloss(canvas, box.Draw(canvas, new(area.Left + 25, area.Top, area.Right - 25, 62)), 16);
    }

    /// <summary>A tab, open at the bottom where the panel continues.</summary>
    static void Tab(SKCanvas canvas, SKRect area, SKColor colour)
    {
        // The boxes below run 40 past the area, further than their radius of at most 20. The clip
        // cuts off their lower corners, which leaves straight sides and no outline at the bottom.
        canvas.ClipRect(area);
        Box.Fill(canvas, area with { Bottom = area.Bottom + 40 }, 20, Palette.Outline);
        // This lighter box starts 3 above the coloured one and remains as a bright line along the
        // upper edge.
        Box.Fill(canvas, new(area.Left + 3, area.Top + 3, area.Right - 3, area.Bottom + 40), 17, colour.Mixed(SKColors.White, .4f));
        Box.Fill(canvas, new(area.Left + 3, area.Top + 6, area.Right - 3, area.Bottom + 40), 17, colour);
    }

    /// <summary>The point of a speech bubble; its pivot lies on the bubble's lower outline.</summary>
    static void Tail(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 3);
        using var tail = SKPath.ParseSvgPathData("M-14,-5 L12,-5 Q8,12 -10,22 Q-4,8 -14,-5 Z");
        // The outline is open at the top, and the filling, drawn afterwards, begins higher, at -5.
        // It covers the bubble's outline there, so bubble and tail join without a line between
        // them.
        brush.Line("M-14,-2 Q-4,8 -10,22 Q8,12 12,-2", Palette.Outline, 6);
        // The same colour and factor as the darker lower edge that Sheet gives the bubble; change
        // them together.
        brush.Fill(tail, new SKColor(0xFF, 0xFB, 0xF0).Times(.86f));
    }
}
