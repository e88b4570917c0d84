/*
 * Gives the shared Warrior figure its own girth, magic colour, clothes, head, blade and shield by
 * overriding the base class's members. Positions on the head come from OnHead and those of the
 * gear from the hand and its aim, so the numbers are offsets and not places in the picture.
 * Clothes passes a HeadCloser value with its ears, while Head draws directly, in the order of its
 * lines.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The protector: a giant in a bear's skin behind a great shield.</summary>
sealed class Bjoern(Puppet puppet, Pose pose) : Warrior(puppet, pose, new(0x4E, 0x8A, 0x4A))
{
    static readonly SKColor Fur = new(0x8A, 0x5B, 0x3A), Hair = new(0x5A, 0x38, 0x26);

    protected override float Girth => 1.35f;
    protected override SKColor Magic => new(0xFF, 0xD8, 0x5A);

    protected override void Clothes()
    {
        Cloak(Fur);
        FurCollar(Fur);
        foreach (var side in Puppet.Sides)
            puppet.Ball(OnHead(side * 17, 19, -3), 8, Fur, HeadCloser + 1);
    }

    protected override void Head()
    {
        HeadWithBeard(Hair, 30);
        var (centre, up) = (OnHead(0, 0, 0), AlongHead(0, 1, -.2f));
        puppet.DrawCap(centre, HeadRadius + 4, up, 1.2f, Fur);
        if (LooksAway)
            return;
        // The snout's last ball and the nose spot share the centre (0, 12, 23) and the radius 7;
        // change them together, or the nose leaves the snout.
        puppet.DrawChain([(OnHead(0, 14, 16), 9), (OnHead(0, 12, 23), 7)], Fur.Times(1.2f));
        puppet.DrawSpot(OnHead(0, 12, 23), 7, AlongHead(0, .3f, 1), 3.6f, 2.8f, Palette.Outline);
    }

    protected override void Weapon(Vector3 hand, Vector3 aim)
    {
        puppet.Blade(hand + 22 * aim, aim, Edge, Gear.Sword);
        puppet.Limb(hand - 5 * aim, 2.5f, hand + 2 * aim, 2.5f, Palette.Gold, 8);
    }

    protected override void Shield(Vector3 hand, Vector3 aim) =>
        puppet.RoundShield(hand + 4 * aim, aim, 31, new(0x2F, 0x7A, 0x9E), Palette.Gold);
}
