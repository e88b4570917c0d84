using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A viking who is waiting for an army: without a shield, in wool and linen paler than any army's cloth.</summary>
sealed class FreeMan(Puppet puppet, Pose pose, FreeMan.Look look) : Warrior(puppet, pose, look.Shirt)
{
    /// <param name="Hood">Null if he is bareheaded.</param>
    public sealed record Look(string Name, SKColor Hair, SKColor Shirt, SKColor? Hood = null);

    public static readonly Look[] All =
    [
        new("free", new(0xC9, 0x7A, 0x3A), new(0xEE, 0xDD, 0xB8)),
        new("free-fair", new(0xF0, 0xCF, 0x70), new(0xA9, 0xB8, 0x98)),
        new("free-dark", new(0x6A, 0x48, 0x38), new(0xD8, 0xB4, 0x98)),
        new("free-old", new(0xE6, 0xE2, 0xDA), new(0xB4, 0xB0, 0xB4), new(0x8C, 0x80, 0x78)),
    ];

    protected override SKColor Sleeves => Palette.Skin;

    protected override void Clothes()
    {
    }

    protected override void Head()
    {
        HeadWithBeard(look.Hair, 22);
        if (look.Hood is { } hood)
            Cap(hood, hood.Mixed(SKColors.White, .3f));
    }

    protected override void Weapon(Vector3 hand, Vector3 aim)
    {
        puppet.Haft(hand, aim, 29);
        puppet.Blade(hand + 24 * aim, aim, Edge, Gear.Axe);
    }
}
