using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A soldier close enough to see his mood, which is drawn over his usual face so that it fits every army.</summary>
sealed class Speaker(Puppet puppet, Pose pose) : Soldier(puppet, pose, default, default)
{
    const float EyeSide = .4f, EyeHeight = .08f;

    static readonly SKColor Mouth = new(0x7A, 0x24, 0x2C), Sweat = new(0x7F, 0xD0, 0xF2);

    public void DrawHappy()
    {
        foreach (var side in Puppet.Sides)
        {
            CoverEye(side);
            Curve(side * EyeSide, EyeHeight - .06f, .17f, rise: .26f, width: 2.6f);
        }
        Laugh();
    }

    public void DrawWorried()
    {
        foreach (var side in Puppet.Sides)
        {
            CoverEye(side);
            WorriedEye(side);
        }
        Fret();
    }

    /// <summary>Covers the plain eye with skin.</summary>
    void CoverEye(int side) =>
        puppet.DrawSpot(OnHead(0, 0, 0), HeadRadius, AlongHead(side * EyeSide, EyeHeight, 1), 4, 5.4f, Palette.Skin);

    void WorriedEye(int side)
    {
        puppet.DrawSpot(OnHead(0, 0, 0), HeadRadius, AlongHead(side * EyeSide, EyeHeight, 1), 4.6f, 5.4f, Palette.Outline);
        puppet.DrawSpot(OnHead(0, 0, 0), HeadRadius, AlongHead(side * EyeSide, EyeHeight, 1), 3.6f, 4.4f, Palette.White);
        puppet.DrawSpot(OnHead(0, 0, 0), HeadRadius, AlongHead(side * (EyeSide - .05f), EyeHeight + .02f, 1), 1.7f, 2.1f, Palette.Outline);
    }

    /// <summary>An open mouth in the beard, with teeth.</summary>
    void Laugh()
    {
        var place = Seen(0, -.62f);
        Brush.Canvas.Save();
        Brush.Canvas.Translate(place);
        Brush.Fill("M-8,-3.6 Q0,-1.4 8,-3.6 Q7,6.4 0,6.4 Q-7,6.4 -8,-3.6 Z", Palette.Outline);
        Brush.Fill("M-6.2,-2 Q0,-.2 6.2,-2 Q5.4,4.8 0,4.8 Q-5.4,4.8 -6.2,-2 Z", Mouth);
        Brush.Fill("M-6.2,-2 Q0,-.2 6.2,-2 L5.6,.5 Q0,2 -5.6,.5 Z", Palette.White);
        Brush.Canvas.Restore();
    }

    /// <summary>A small round mouth and a drop of sweat.</summary>
    void Fret()
    {
        var place = Seen(0, -.62f);
        Brush.Oval(place, 4, 4.6f, Palette.Outline);
        Brush.Oval(place, 2.5f, 3, Mouth);
        Brush.Canvas.Save();
        Brush.Canvas.Translate(Seen(1.5f, .62f));
        Brush.Shape("M0,-7 Q5,0 4,3 Q3,6.5 0,6.5 Q-3,6.5 -4,3 Q-5,0 0,-7 Z", Sweat, 1.4f);
        Brush.Canvas.Restore();
    }

    /// <summary>An arc on the face, like an eye that is closed in laughter.</summary>
    void Curve(float x, float y, float half, float rise, float width)
    {
        using var bow = new SKPathBuilder();
        bow.MoveTo(Seen(x - half, y));
        bow.QuadTo(Seen(x, y + rise), Seen(x + half, y));
        using var path = bow.Detach();
        Brush.Line(path, Palette.Outline, width);
    }

    SKPoint Seen(float x, float y) => puppet.OnScreen(OnHead(0, 0, 0) + (HeadRadius + .5f) * Vector3.Normalize(AlongHead(x, y, 1)));
}
