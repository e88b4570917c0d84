/*
 * Turns the shared Warrior into a figure with a winged cap and a hammer by overriding its members.
 * Clothes adds the cloak and calls Feather six times, three for each side, while Head and Weapon
 * draw the rest from the base class's helpers and the puppet.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The master of lightning: winged helmet, blue cloak, a great hammer.</summary>
sealed class Mjolnar(Puppet puppet, Pose pose) : Warrior(puppet, pose, new(0x3A, 0x5F, 0xC8))
{
    static readonly SKColor Hair = new(0xF4, 0xD0, 0x6A);

    protected override float Girth => 1.1f;
    protected override float WeaponLength => 40;
    protected override SKColor Magic => new(0x6F, 0xD8, 0xFF);

    protected override void Clothes()
    {
        Cloak(new(0xC9, 0x33, 0x38));
        foreach (var side in Puppet.Sides)
            for (var feather = 0; feather < 3; feather++)
                Feather(side, feather);
    }

    /// <summary>
    /// Feathers fan out as down grows: the tip goes from (30, 42) for 0 to (46, 14) for 2, so each
    /// reaches further out and less high. Side mirrors them.
    /// </summary>
    void Feather(int side, int down) => puppet.Chain(
        [
            (OnHead(side * 20, 8 - 2 * down, -2), 5), (OnHead(side * (27 + 5 * down), 24 - 7 * down, -9), 5),
            (OnHead(side * (30 + 8 * down), 42 - 14 * down, -16), 1.5f)
        ], Palette.White, HeadCloser + down);

    protected override void Head()
    {
        HeadWithBeard(Hair, 27);
        Cap(Palette.Steel, Palette.Gold);
    }

    protected override void Weapon(Vector3 hand, Vector3 aim)
    {
        puppet.Haft(hand, aim, 26, 3);
        puppet.Blade(hand + 32 * aim, aim, Edge, Gear.Hammer);
    }
}
