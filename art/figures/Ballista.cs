/*
 * Adds the ballista's stock, bow, cord and bolt to a siege engine; the pose's Drawn bends the bow
 * and pulls the cord.
 */
namespace Skirmora.Art;

sealed class Ballista(Puppet puppet, EnginePose pose) : SiegeEngine(puppet, pose)
{
    protected override float[] Axles => [-4];

    protected override void Weapon()
    {
        puppet.Limb(On(0, 20, -4), 7, On(0, 34, -2), 6, Beam, 2);
        puppet.Limb(On(0, 38, -34), 5, On(0, 42, 34), 5, Planks, 4);
        // EnginePose lets Drawn run from -.1 to 1.15, which the catapult's arm follows; here it
        // stops at 0 and 1, so the cord stays between z = 22 and z = -20.
        var drawn = Math.Clamp(pose.Drawn, 0, 1);
        var cord = On(0, 45, 22 - 42 * drawn);
        foreach (var side in Puppet.Sides)
        {
            var tip = On(side * (46 - 6 * drawn), 43, 16 - 13 * drawn);
            puppet.Chain([(On(0, 43, 27), 5), (On(side * 25, 43, 26 - 3 * drawn), 4.5f), (tip, 2.5f)], Iron, 8);
            puppet.Add(tip, 9, () =>
            {
                puppet.DrawLine(Palette.Outline, 4, tip, cord);
                puppet.DrawLine(Palette.White, 2, tip, cord);
            });
        }
        if (!pose.Loaded)
            return;
        puppet.Limb(cord, 2.2f, On(0, 47, 50), 2.2f, Palette.Horn, 14);
        puppet.Limb(On(0, 47, 50), 5, On(0, 47, 60), 1, Palette.Steel, 15);
    }
}
