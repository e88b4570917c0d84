using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The buttons by which an army uses its skills, each in the colour of its card, and the marks that skills leave on the ground.</summary>
static class SkillSheet
{
    const int Size = 100;
    const int Depth = 8;
    const float Radius = 24;

    static readonly SKRectI Bounds = new(0, 0, Size, Size);

    static readonly SKColor Speed = Tints.Yellow;

    public static void Draw(Atlas atlas)
    {
        foreach (var (name, colour) in Tints.Cards)
        {
            Add(atlas, $"{name}/normal", colour, isPressed: false);
            Add(atlas, $"{name}/pointed", colour.Times(1.12f), isPressed: false);
            Add(atlas, $"{name}/pressed", colour.Times(.9f), isPressed: true);
            Add(atlas, $"{name}/disabled", colour.Mixed(new(0x8C, 0x8A, 0x88), .7f).Times(.8f), isPressed: false);
        }
        // The permanent skill has no button, only a card.
        Cards.AddFace(atlas, "yellow", Speed);
        atlas.AddFixed("skill/lasting", Bounds, canvas => Lasting(canvas, Speed));
        atlas.AddFixed("skill/shade", Bounds, canvas => Box.Fill(canvas, SKRect.Inflate(Bounds, -3, -3), Radius, SKColors.White));
        atlas.AddFixed("skill/empty", Bounds, Empty);
        GroundNotch(atlas);
    }

    static void Add(Atlas atlas, string name, SKColor colour, bool isPressed) => atlas.AddFixed($"skill/{name}", Bounds, canvas =>
    {
        var box = new Box(colour, Radius, isPressed ? 2 : Depth);
        var face = box.Draw(canvas, isPressed ? new(0, Depth - 2, Size, Size) : Bounds);
        box.Gloss(canvas, face, 24);
        using var brush = new Brush(canvas, 0);
        brush.Oval(new(face.MidX, face.MidY), 37, 37, Palette.Outline.WithAlpha(50));
    });

    /// <summary>Flat, because it can't be pressed, with a bright rim, because it always works.</summary>
    static void Lasting(SKCanvas canvas, SKColor colour)
    {
        SKRect area = Bounds;
        Box.Fill(canvas, SKRect.Inflate(area, -6, -6), Radius, Palette.Outline);
        Box.Fill(canvas, SKRect.Inflate(area, -9, -9), Radius - 3, colour.Mixed(SKColors.White, .6f));
        Box.Fill(canvas, SKRect.Inflate(area, -14, -14), Radius - 8, colour.Times(.92f));
    }

    static void Empty(SKCanvas canvas)
    {
        SKRect area = Bounds;
        Box.Fill(canvas, SKRect.Inflate(area, -4, -4), Radius, Palette.Outline.WithAlpha(120));
        using var path = Shapes.RoundBox(SKRect.Inflate(area, -11, -11), Radius - 7);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            IsStroke = true,
            StrokeWidth = 3,
            StrokeCap = SKStrokeCap.Round,
            Color = Palette.White.WithAlpha(130),
            PathEffect = SKPathEffect.CreateDash([9, 8], 0),
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>The arrows on both sides of a swarm's circle that point away from it if it can split.</summary>
    static void GroundNotch(Atlas atlas) => atlas.AddWhole("ground/split", new(-22, -18, 22, 18), canvas =>
    {
        using var brush = new Brush(canvas, 0);
        brush.Fill("M-18,-14 L18,0 L-18,14 L-9,0 Z", SKColors.White);
    });
}
