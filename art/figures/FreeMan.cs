using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A Viking who waits for an army: bareheaded, in undyed linen and without a shield.</summary>
sealed class FreeMan(Puppet puppet, Pose pose) : Warrior(puppet, pose, Linen)
{
    static readonly SKColor Linen = new(0xEE, 0xDD, 0xB8), Hair = new(0xC9, 0x7A, 0x3A);

    protected override SKColor Sleeves => Palette.Skin;

    protected override void Clothes()
    {
    }

    protected override void Head() => HeadWithBeard(Hair, 22);

    protected override void Weapon(Vector3 hand, Vector3 aim)
    {
        puppet.Haft(hand, aim, 29);
        puppet.Blade(hand + 24 * aim, aim, Edge, Gear.Axe);
    }
}
