/*
 * Gives the Warrior figure a smith's build, clothes, head and hammer by overriding what differs.
 * The parts are placed from the trunk, hand and aim, so one class serves all the poses in Smithy.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The smith of the army: bare arms, a leather apron and a heavy hammer.</summary>
sealed class Smith(Puppet puppet, Pose pose) : Warrior(puppet, pose, new(0x7C, 0x86, 0x92))
{
    static readonly SKColor Hair = new(0xB8, 0x4A, 0x24);

    protected override float Girth => 1.15f;
    protected override float WeaponLength => 40;
    protected override SKColor Sleeves => Palette.Skin;

    /// <summary>
    /// The six corners run round the apron in order; swapping two would make its edge cross itself.
    /// </summary>
    protected override void Clothes() =>
        puppet.Plate(
            [
                OnTrunk(-14, 22, 15), OnTrunk(14, 22, 15), OnTrunk(20, 2, 19),
                OnTrunk(18, -12, 18), OnTrunk(-18, -12, 18), OnTrunk(-20, 2, 19)
            ], Palette.Leather, 2);

    protected override void Head()
    {
        HeadWithBeard(Hair, 32);
        Cap(Palette.Leather, Palette.Steel);
    }

    protected override void Weapon(Vector3 hand, Vector3 aim)
    {
        puppet.Haft(hand, aim, 26, 3);
        puppet.Blade(hand + 32 * aim, aim, Edge, Gear.Hammer);
    }
}
