/*
 * Draws the rolling frame of a siege engine and leaves the axles and the shooting part to
 * subclasses. Draw paints the shadow at once, then queues wheels, beams, planks and weapon on the
 * puppet, whose own Draw paints them by depth. Places passed through On share the recoil, while
 * the wheels ignore it.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A wheeled wagon of beams that carries something that shoots.</summary>
abstract class SiegeEngine(Puppet puppet, EnginePose pose)
{
    protected static readonly SKColor Beam = new(0xA8, 0x70, 0x40), Iron = new(0x7C, 0x86, 0x92),
        Planks = new(0xD0, 0x9C, 0x5E), Linen = new(0xE6, 0xD4, 0xA8);

    protected readonly Puppet puppet = puppet;
    protected readonly EnginePose pose = pose;

    protected abstract float[] Axles { get; }
    /// <summary>
    /// Runs before the puppet paints, so its pieces must be queued there to be sorted among the
    /// beams.
    /// </summary>
    protected abstract void Weapon();

    public void Draw()
    {
        puppet.Brush.Shadow(new(2, 0), 42, 27);
        foreach (var side in Puppet.Sides)
        {
            foreach (var axle in Axles)
                Wheel(side, axle);
            puppet.Limb(On(side * 16, 21, -36), 4.5f, On(side * 16, 21, 36), 4.5f, Beam, 1);
        }
        puppet.Plate([On(-20, 22, -33), On(20, 22, -33), On(20, 22, 33), On(-20, 22, 33)], Planks, -4);
        Weapon();
        puppet.Draw();
    }

    /// <summary>
    /// Recoil pushes a place back and half as far up: a recoil of 4 takes (0, 21, 36) to (0, 23,
    /// 32).
    /// </summary>
    protected Vector3 On(float x, float y, float z) => new(x, y + pose.Recoil * .5f, z - pose.Recoil);

    void Wheel(int side, float z)
    {
        var centre = new Vector3(side * 26, EnginePose.WheelRadius, z);
        puppet.Add(centre, side > 0 ? 6 : -6, () =>
        {
            using var inner = puppet.DiscPath(centre - 2 * Vector3.UnitX, Vector3.UnitX, EnginePose.WheelRadius);
            using var outer = puppet.DiscPath(centre + 2 * Vector3.UnitX, Vector3.UnitX, EnginePose.WheelRadius);
            using var face = puppet.DiscPath(centre + 2 * Vector3.UnitX, Vector3.UnitX, EnginePose.WheelRadius - 2);
            // Both dark circles come before both iron ones, so neither outline covers the other's
            // iron.
            foreach (var (width, colour) in ((float, SKColor)[])[(11, Palette.Outline), (4, Iron)])
            {
                puppet.Brush.Line(inner, colour, width);
                puppet.Brush.Line(outer, colour, width);
            }
            puppet.Brush.Fill(face, Planks);
            var (sin, cos) = MathF.SinCos(pose.Turn);
            foreach (var spoke in (Vector3[])[new(0, cos, sin), new(0, -sin, cos)])
                puppet.DrawLine(Palette.Leather, 3.5f, centre + 12 * spoke, centre - 12 * spoke);
            puppet.DrawChain([(centre + 3 * Vector3.UnitX, 4)], Palette.Gold);
        });
    }
}
