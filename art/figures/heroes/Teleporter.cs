/*
 * Builds a slender spear fighter from the shared Warrior, with a dress, braids, a winged cap and a
 * small shield. Clothes calls Braid and Wing once for each side, and a side factor mirrors their
 * positions. Trunk and Head paint straight away, so the order of their lines decides what covers
 * what. The constant Stone serves the magic, the helmet and the spear, which keeps the three in
 * one colour.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The leaper: a warrior with two long fair braids under a falcon's helmet, a spear with a shining stone, a small shield.</summary>
sealed class Teleporter(Puppet puppet, Pose pose) : Warrior(puppet, pose, new(0x2B, 0x9C, 0xA4))
{
    static readonly SKColor Stone = new(0x7C, 0xF4, 0xFF), Hair = new(0xFA, 0xD4, 0x68), Lips = new(0xC8, 0x3C, 0x4A);

    /// <summary>
    /// Outline around the shaft's axis: the point is 20 ahead, the widest place is 8 to each side,
    /// and the two halves mirror each other. Keep the corners in order around the edge.
    /// </summary>
    static readonly (float Along, float Across)[] SpearHead = [(-8, -3), (-2, -8), (20, 0), (-2, 8), (-8, 3)];

    protected override float Girth => .92f;
    protected override float WeaponLength => 50;
    protected override SKColor Magic => Stone;
    protected override SKColor Sleeves => Palette.Skin;
    protected override SKColor Trousers => new(0x7A, 0x4E, 0x3A);

    /// <summary>A dress with a narrow waist and a wide hem.</summary>
    protected override void Trunk()
    {
        // The skirt narrows from radius 19 at the hem to 13 at height 10. Both paths are disposed
        // when the method ends, so nothing may keep them.
        using var hem = puppet.ChainPath([(OnTrunk(0, -3, 0), 19), (OnTrunk(0, 10, 0), 13)]);
        using var belt = puppet.RingPath(OnTrunk(0, 9, 0), 13.5f, AlongTrunk(Vector3.UnitY));
        Brush.Shape(hem, cloth);
        puppet.DrawChain([(OnTrunk(0, 11, 0), 12.5f), (OnTrunk(0, 21, 0), 12.5f)], cloth.Times(1.18f));
        // The belt comes last and hides the seam between skirt and bodice. Gold of width 4.5 over
        // a line of 8 leaves a dark edge of 1.75 on either side.
        Brush.Line(belt, Palette.Outline, 8);
        Brush.Line(belt, Palette.Gold, 4.5f);
    }

    protected override void Clothes()
    {
        Cloak(new(0xE9, 0xE2, 0xD2));
        foreach (var side in Puppet.Sides)
        {
            Braid(side);
            Wing(side);
        }
    }

    /// <summary>The braid falls over the shoulder to the belt.</summary>
    void Braid(int side)
    {
        (Vector3 Place, float Radius)[] plaits =
        [
            (OnHead(side * 19, -12, 5), 6), (OnHead(side * 21, -22, 9), 6), (OnHead(side * 20, -31, 12), 5.5f), (OnHead(side * 18, -39, 13), 5),
        ];
        // The closeness falls by .1 for each ball, from 9 to 8.7 above HeadCloser, so neighbours
        // that overlap have a fixed order; the tie below gets 8.
        for (var i = 0; i < plaits.Length; i++)
            puppet.Ball(plaits[i].Place, plaits[i].Radius, Hair, HeadCloser + 9 - i * .1f);
        puppet.Ball(OnHead(side * 17, -46, 13), 3.4f, Palette.Cloth, HeadCloser + 8);
    }

    /// <summary>A falcon's wing, close to the helmet.</summary>
    void Wing(int side)
    {
        // The second feather is tan and flatter: its tip is at (31, 26) where the white one's is
        // at (25, 36).
        for (var feather = 0; feather < 2; feather++)
            puppet.Chain(
                [(OnHead(side * 20, 9 - 3 * feather, -2), 4.5f), (OnHead(side * (25 + 3 * feather), 24 - 6 * feather, -8), 4), (OnHead(side * (25 + 6 * feather), 36 - 10 * feather, -14), 1.4f)],
                feather == 0 ? Palette.White : new(0xC9, 0xA2, 0x72), HeadCloser + feather);
    }

    protected override void Head()
    {
        HeadWithFace(Hair);
        var (centre, up) = (OnHead(0, 0, 0), AlongHead(0, 1, -.12f));
        if (!LooksAway)
            Face(centre);
        // The cap follows hair and face because it has to cover their upper parts, and the stone
        // must follow the cap.
        Cap(Palette.Steel, Palette.Gold);
        puppet.DrawSpot(centre + 10.5f * up, HeadRadius + 1, AlongHead(0, 0, 1), 5, 5, Palette.Outline);
        puppet.DrawSpot(centre + 10.5f * up, HeadRadius + 1, AlongHead(0, 0, 1), 3.4f, 3.4f, Stone);
    }

    void Face(Vector3 centre)
    {
        foreach (var side in Puppet.Sides)
        {
            puppet.DrawSpot(centre, HeadRadius, AlongHead(side * .62f, -.24f, 1), 4.2f, 2.8f, new(0xF2, 0x9C, 0x86));
            // Lifts the lashes half a unit off the head's surface. Multiplying x by side lets one
            // set of numbers serve both eyes.
            Vector3 Lash(float x, float y) => centre + (HeadRadius + .5f) * AlongHead(side * x, y, 1);
            puppet.DrawLine(Palette.Outline, 1.9f, Lash(.28f, .24f), Lash(.46f, .33f), Lash(.62f, .26f), Lash(.8f, .36f));
        }
        puppet.DrawSpot(centre, HeadRadius, AlongHead(0, -.5f, 1), 4.6f, 2.4f, Lips);
    }

    protected override void Weapon(Vector3 hand, Vector3 aim)
    {
        puppet.Haft(hand, aim, 36, back: 26);
        puppet.Blade(hand + 42 * aim, aim, Edge, SpearHead);
        // Sits 9 units nearer to the hand than the place given for the blade; move both if the
        // shaft's length changes.
        puppet.Ball(hand + 33 * aim, 4.8f, Stone, 8);
    }

    protected override void Shield(Vector3 hand, Vector3 aim) => puppet.RoundShield(hand + 2 * aim, aim, 17, cloth.Times(.8f), Palette.Gold);
}
