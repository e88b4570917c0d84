/*
 * Builds a bare-chested axe fighter from the shared Warrior by overriding its members. It hands
 * the skin tone to the base class where the other heroes give a cloth colour, and replaces Trunk
 * so that only the lower body is covered. Positions are relative to trunk, head or hand.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The berserker: bare-chested, with bull's horns and a double axe.</summary>
sealed class Nurgrim(Puppet puppet, Pose pose) : Warrior(puppet, pose, Palette.Skin)
{
    static readonly SKColor Hair = new(0xD2, 0x4E, 0x1E);

    protected override float Girth => 1.2f;
    protected override float WeaponLength => 48;
    protected override SKColor Magic => new(0xFF, 0x6A, 0x2B);

    protected override void Trunk()
    {
        // Red ends at height 8 and skin begins at 14, but radii near 20 make them overlap; the
        // skin comes second and so covers the seam.
        puppet.DrawChain([(OnTrunk(0, 0, 0), 20), (OnTrunk(0, 8, 0), 20)], new(0x8C, 0x2F, 0x2A));
        puppet.DrawChain([(OnTrunk(0, 14, 0), 19), (OnTrunk(0, 21, 0), 18)], Palette.Skin);
    }

    protected override void Clothes()
    {
        FurCollar(new(0x7A, 0x55, 0x3C));
        foreach (var side in Puppet.Sides)
            puppet.Chain(
                [
                    (OnHead(side * 18, 10, 0), 7.5f), (OnHead(side * 33, 12, 2), 6.5f),
                    (OnHead(side * 43, 24, 6), 4.5f), (OnHead(side * 40, 41, 10), 1.2f)
                ], Palette.Horn, HeadCloser);
    }

    protected override void Head()
    {
        HeadWithBeard(Hair, 38);
        Cap(Palette.Steel, Palette.Gold);
    }

    protected override void Weapon(Vector3 hand, Vector3 aim)
    {
        puppet.Haft(hand, aim, 44, 3);
        puppet.Blade(hand + 34 * aim, aim, Edge, Gear.DoubleAxe);
    }
}
