/*
 * Builds a goat-headed fighter from the shared Warrior. Clothes hangs horns and ears on the head
 * with HeadCloser values, while Head paints the face itself in place of the base class's hair and
 * beard helpers. Sleeves and trousers take the fur's colour, so the limbs match the head.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The herder of the terror goat, half a goat himself: curled horns, a muzzle, a trident.</summary>
sealed class TerrorGoatHero(Puppet puppet, Pose pose) : Warrior(puppet, pose, new(0x8E, 0x2B, 0x33))
{
    static readonly SKColor Fur = new(0xEE, 0xE8, 0xDC), Horns = new(0xB9, 0x8B, 0x4E), Eyes = new(0xE8, 0x2E, 0x22);

    protected override float Girth => 1.1f;
    protected override float WeaponLength => 44;
    protected override SKColor Sleeves => Fur;
    protected override SKColor Trousers => Fur.Times(.85f);
    protected override SKColor Magic => new(0xFF, 0x4A, 0x3A);

    protected override void Clothes()
    {
        FurCollar(new(0x4A, 0x3A, 0x40));
        foreach (var side in Puppet.Sides)
        {
            // The horn rises to 27, swings out to 39, drops to -4 and turns back in and up, while
            // its radius shrinks from 7 to 1.5; that makes the curl.
            puppet.Chain(
                [
                    (OnHead(side * 9, 17, 2), 7), (OnHead(side * 22, 27, -6), 7), (OnHead(side * 36, 19, -10), 6),
                    (OnHead(side * 39, 4, -4), 5), (OnHead(side * 30, -4, 4), 3.5f), (OnHead(side * 25, 4, 9), 1.5f)
                ], Horns, HeadCloser + 2);
            puppet.Limb(OnHead(side * 17, 3, 0), 4, OnHead(side * 31, -6, 2), 2.5f, Fur, HeadCloser);
        }
    }

    protected override void Head()
    {
        puppet.DrawChain([(OnHead(0, 0, 0), HeadRadius)], Fur);
        // From behind only the ball of fur remains, since the features below belong to the front.
        if (LooksAway)
            return;
        // The beard goes first so that the muzzle covers its root.
        puppet.DrawChain([(OnHead(0, -20, 20), 5), (OnHead(0, -36, 20), 1.5f)], Fur.Times(.75f));
        puppet.DrawChain([(OnHead(0, -5, 12), 12), (OnHead(0, -13, 24), 8.5f)], Fur);
        foreach (var side in Puppet.Sides)
        {
            puppet.DrawSpot(OnHead(0, 0, 0), HeadRadius, AlongHead(side * .55f, .35f, 1), 4.4f, 4.4f, Eyes);
            // Pupils aim at .5 and the red eyes at .55, so they sit slightly towards the nose.
            puppet.DrawSpot(OnHead(0, 0, 0), HeadRadius, AlongHead(side * .5f, .33f, 1), 1.8f, 2.6f, Palette.Outline);
            // Nostrils lie on the muzzle's front ball, so this centre and radius must equal the
            // last link of the muzzle above.
            puppet.DrawSpot(OnHead(0, -13, 24), 8.5f, AlongHead(side * .5f, .1f, 1), 1.6f, 2, Palette.Outline);
        }
    }

    protected override void Weapon(Vector3 hand, Vector3 aim)
    {
        puppet.Haft(hand, aim, 30, back: 24);
        puppet.Blade(hand + 34 * aim, aim, Edge, Gear.Trident);
    }
}
