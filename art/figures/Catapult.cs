using System.Numerics;

namespace Skirmora.Art;

sealed class Catapult(Puppet puppet, EnginePose pose) : SiegeEngine(puppet, pose)
{
    protected override float[] Axles => [-23, 23];

    protected override void Weapon()
    {
        foreach (var side in Puppet.Sides)
            puppet.Limb(On(side * 15, 22, 12), 4.5f, On(side * 15, 54, 8), 4, Beam, 3);
        puppet.Limb(On(-18, 55, 8), 5.5f, On(18, 55, 8), 5.5f, Linen, 6);

        // When drawn, the arm lies back over the wagon; after the shot, it stands against the cross beam.
        var (sin, cos) = MathF.SinCos(-.1f - 1.2f * pose.Drawn);
        var foot = On(0, 21, 4);
        var spoon = foot + 47 * new Vector3(0, cos, sin);
        puppet.Limb(foot, 5, spoon, 3.5f, Planks, 4);
        puppet.Ball(spoon, 9.5f, Palette.Leather, 6);
        if (pose.Loaded)
            puppet.Ball(spoon + new Vector3(0, 6, 0), 9, Palette.Stone, 9);
    }
}
