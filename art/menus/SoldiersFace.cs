/*
 * Adds brows and a mouth to the head that Soldier draws. Head runs the base drawing first, then
 * Brow for each side, then the mouth for the mood. The brows are placed through OnFace, the mouths
 * directly through OnHead.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A soldier close enough to see his mood.</summary>
sealed class SoldiersFace(Puppet puppet, Pose pose, SKColor cloth, SKColor border, Mood mood) : Soldier(puppet, pose, cloth, border)
{
    /// <summary>
    /// Half a unit more than the head's radius, to keep the brows from sinking into it.
    /// </summary>
    const float Surface = HeadRadius + .5f;

    static readonly SKColor Mouth = new(0x8A, 0x2E, 0x2A);

    protected override void Head()
    {
        base.Head();
        foreach (var side in Puppet.Sides)
            Brow(side);
        // A mood without a case here gets no mouth, while Brow falls back to the neutral brows.
        switch (mood)
        {
            case Mood.Neutral:
                puppet.DrawLine(Palette.Outline, 2, OnHead(-4, -13, 16), OnHead(4, -13, 16));
                break;
            case Mood.Happy:
                // The middle is at -14 and thicker, the ends at -12, which bends the mouth into a
                // smile.
                puppet.DrawChain([(OnHead(-5, -12, 15), 1.2f), (OnHead(0, -14, 16), 2.8f), (OnHead(5, -12, 15), 1.2f)], Mouth);
                break;
            case Mood.Worried:
                puppet.DrawChain([(OnHead(0, -14, 16), 2.6f)], Mouth);
                break;
        }
    }

    /// <summary>High when he is happy, slanted when he worries.</summary>
    void Brow(int side)
    {
        var (inner, outer) = mood switch
        {
            Mood.Happy => (.36f, .34f),
            Mood.Worried => (.42f, .2f),
            _ => (.26f, .3f),
        };
        // Multiplying by side mirrors the brow; a worried one drops from .42 at the inner end to
        // .2 at the outer.
        puppet.DrawLine(Palette.Beard.Times(.6f), 3, OnFace(side * .24f, inner), OnFace(side * .58f, outer));
    }

    Vector3 OnFace(float across, float up) => OnHead(0, 0, 0) + Surface * AlongHead(across, up, 1);
}
