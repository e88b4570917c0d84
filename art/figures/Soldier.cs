using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The common Viking. His cap, cloak and shield show his army from every side, even in a crowd.</summary>
class Soldier(Puppet puppet, Pose pose, SKColor cloth, SKColor border) : Warrior(puppet, pose, cloth)
{
    protected override void Clothes()
    {
        Cloak(cloth, border);
        foreach (var side in Puppet.Sides)
            Horn(side);
    }

    void Horn(int side) => puppet.Chain(
        [(OnHead(side * 19, 9, 0), 4.8f), (OnHead(side * 25, 11, 1), 3.8f), (OnHead(side * 28, 17, 2), 2.6f), (OnHead(side * 27, 24, 2), 1)],
        Palette.Horn, HeadCloser);

    protected override void Head()
    {
        HeadWithBeard(Palette.Beard, 25);
        // In a crowd only the caps show: dark ones would merge into a black mass.
        if (cloth.IsDark())
            Cap(border, cloth);
        else
            Cap(cloth, border);
    }

    protected override void Weapon(Vector3 hand, Vector3 aim)
    {
        puppet.Haft(hand, aim, 29);
        puppet.Blade(hand + 24 * aim, aim, Edge, Gear.Axe);
    }

    protected override void Shield(Vector3 hand, Vector3 aim) => puppet.RoundShield(hand, aim, 21, cloth, border);
}
