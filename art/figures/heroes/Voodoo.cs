/*
 * Builds a thin figure with a mask, a feather fan and a skull staff from the shared Warrior.
 * Clothes spreads the Feathers array behind the head, Head paints a dark ball and adds the mask
 * only when the face is visible, and Weapon queues the skull as a drawing of its own. Poison
 * colours both the magic and the eyes.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The poisoner: a tall mask with a fan of feathers, and a staff with a skull.</summary>
sealed class Voodoo(Puppet puppet, Pose pose) : Warrior(puppet, pose, new(0x6E, 0x45, 0x9B))
{
    static readonly SKColor Poison = new(0x9B, 0xE5, 0x3C), Mask = new(0xC8, 0x7B, 0x3E);
    static readonly SKColor Green = new(0x3F, 0xB3, 0x6B), Red = new(0xE2, 0x4B, 0x3C);
    static readonly SKColor[] Feathers = [Green, Red, Palette.Gold, Red, Green];

    protected override float Girth => .85f;
    protected override float WeaponLength => 44;
    protected override SKColor Magic => Poison;

    protected override void Clothes()
    {
        for (var i = 0; i < Feathers.Length; i++)
        {
            // Angles run from -1 to 1 radian in steps of .5, and i = 2 points straight up. The 2
            // is the middle index of five feathers; another number of feathers needs another
            // middle, or the fan leans.
            var (sin, cos) = MathF.SinCos((i - 2) * .5f);
            Vector3 Along(float reach, float back) => OnHead(sin * reach, 5 + cos * reach, back);
            // Adding cos puts the middle feather at -1 and the outer ones at about -1.46 relative
            // to HeadCloser, so the middle one overlaps its neighbours.
            puppet.Chain([(Along(15, -6), 3.5f), (Along(36, -9), 6.5f), (Along(47, -11), 1.5f)], Feathers[i], HeadCloser - 2 + cos);
        }
    }

    protected override void Head()
    {
        puppet.DrawChain([(OnHead(0, 0, 0), HeadRadius)], new(0x3B, 0x2A, 0x3A));
        if (LooksAway)
            return;
        puppet.DrawChain([(OnHead(0, 14, 10), 15), (OnHead(0, -8, 14), 13), (OnHead(0, -20, 15), 8)], Mask);
        foreach (var side in Puppet.Sides)
        {
            // Both spots of an eye share centre, radius and direction; the smaller green one must
            // come second to leave a dark rim.
            puppet.DrawSpot(OnHead(0, 4, 13), 15, AlongHead(side * .5f, .1f, 1), 5, 6, Palette.Outline);
            puppet.DrawSpot(OnHead(0, 4, 13), 15, AlongHead(side * .5f, .1f, 1), 2.6f, 3.2f, Poison);
        }
        puppet.DrawSpot(OnHead(0, -12, 14), 12, AlongHead(0, -.1f, 1), 7, 3.4f, Palette.Outline);
        puppet.DrawSpot(OnHead(0, -12, 14), 12, AlongHead(0, -.1f, 1), 5, 1.4f, Palette.White);
    }

    protected override void Weapon(Vector3 hand, Vector3 aim)
    {
        puppet.Haft(hand, aim, 30, back: 22);
        var skull = hand + 38 * aim;
        // Brush and Draw calls paint at once, so they wait in this callback until the puppet
        // reaches the skull's turn.
        puppet.Add(skull, 5, () =>
        {
            puppet.DrawChain([(skull, 10), (skull - 8 * aim, 6)], Palette.White);
            // The eye sockets are offset on the screen and not in space, so they stay level and
            // side by side however the staff is tilted.
            foreach (var side in Puppet.Sides)
                Brush.Oval(puppet.OnScreen(skull) + new SKPoint(side * 4, 1), 2.6f, 3.2f, Palette.Outline);
        });
    }
}
