using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The traveller: pointed hat, two long fair braids, a robe that hides her feet, a staff with an orb.</summary>
sealed class Teleporter(Puppet puppet, Pose pose) : Warrior(puppet, pose, new(0x2B, 0x8C, 0x9C))
{
    static readonly SKColor Orb = new(0x7C, 0xF4, 0xFF), Hair = new(0xF6, 0xCF, 0x62);

    protected override float WeaponLength => 46;
    protected override SKColor Magic => Orb;

    protected override void Legs() { }

    protected override void Trunk() => puppet.DrawChain([(OnTrunk(0, -13, -pose.LeftFoot.Z * .3f), 21), (OnTrunk(0, 19, 0), 14)], cloth);

    protected override void Clothes() { }

    protected override void Head()
    {
        HeadWithFace(Hair);
        foreach (var side in Puppet.Sides)
        {
            puppet.DrawChain([(OnHead(side * 21, -6, -6), 4.5f), (OnHead(side * 25, -24, -4), 5), (OnHead(side * 23, -42, 0), 3.5f)], Hair);
            puppet.DrawChain([(OnHead(side * 23, -37, 0), 4.5f), (OnHead(side * 23, -39, 0), 4.5f)], Palette.Gold);
        }
        var up = AlongHead(0, 1, -.12f);
        using var brim = puppet.DiscPath(OnHead(0, 0, 0) + 12 * up, up, 32);
        Brush.Shape(brim, cloth.Times(.9f));
        puppet.DrawChain([(OnHead(0, 22, -3), 15.5f), (OnHead(0, 38, -5), 10), (OnHead(5, 54, -10), 5), (OnHead(13, 62, -16), 2)], cloth);
        using var band = puppet.RingPath(OnHead(0, 20, -3), 15.5f, up);
        Brush.Line(band, Palette.Gold, 4.5f);
    }

    protected override void Weapon(Vector3 hand, Vector3 aim)
    {
        puppet.Haft(hand, aim, 32, back: 24);
        puppet.Ball(hand + 40 * aim, 9, Orb, 5);
    }
}
