/*
 * Holds the outlines of weapon heads and the extension methods that add heads, hafts and shields
 * to a puppet. A warrior usually combines Haft with Blade, giving both the same hand and aim, so
 * that the head sits near the end of the haft.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>What warriors carry in their hands.</summary>
static class Gear
{
    /// <summary>
    /// Corners are offsets from the point where the head is fixed, along the weapon and across it.
    /// Only the axe differs between its two sides, so only there does it show which way the edge
    /// points.
    /// </summary>
    public static readonly (float Along, float Across)[]
        Axe = [(-4, -4), (-4, 4), (-11, 13), (0, 16), (11, 13), (4, 4), (4, -4)],
        DoubleAxe =
        [
            (-4, 4), (-16, 15), (-6, 21), (6, 21), (16, 15), (4, 4),
            (4, -4), (16, -15), (6, -21), (-6, -21), (-16, -15), (-4, -4)
        ],
        Hammer = [(-10, -17), (-10, 17), (10, 17), (10, -17)],
        Sword = [(-24, -4.5f), (-24, 4.5f), (8, 5.5f), (18, 0), (8, -5.5f)],
        Trident = [(-8, -15), (16, -17), (-1, -9), (0, -4), (22, 0), (0, 4), (-1, 9), (16, 17), (-8, 15), (-12, 0)];

    /// <summary>A weapon's head. It always shows its flat side; its edge points the given way as far as that allows.</summary>
    public static void Blade(this Puppet puppet, Vector3 at, Vector3 aim, Vector3 edge, (float Along, float Across)[] corners) =>
        puppet.Add(at, 3, () =>
        {
            var middle = puppet.OnScreen(at);
            var tip = puppet.OnScreen(at + aim);
            // The small upward shift keeps the vector from being zero when the weapon points
            // straight at the viewer; normalizing zero would give NaN.
            var along = Vector2.Normalize(new(tip.X - middle.X, tip.Y - middle.Y - .01f));
            var across = new Vector2(-along.Y, along.X);
            var wanted = puppet.OnScreen(edge);
            // With the weapon pointing up the screen, across is (1, 0); an edge that points left
            // gives a negative product and flips it.
            if (Vector2.Dot(across, new(wanted.X, wanted.Y)) < 0)
                across = -across;
            using var blade = Shapes.Polygon(corners.Select(corner =>
                (SKPoint)((Vector2)middle + along * corner.Along + across * corner.Across)));
            puppet.Brush.Shape(blade, Palette.Steel);
        });

    /// <summary>
    /// The lengths are multiples of aim, so they hold as given only if aim has length 1.
    /// </summary>
    public static void Haft(this Puppet puppet, Vector3 hand, Vector3 aim, float length, float radius = 2.2f, float back = 8) =>
        puppet.Limb(hand - back * aim, radius, hand + length * aim, radius, Palette.Wood, 2);

    public static void RoundShield(this Puppet puppet, Vector3 hand, Vector3 aim, float radius, SKColor face, SKColor rim) =>
        puppet.Add(hand + 3 * aim, 6, () =>
        {
            // From behind, just the wooden back shows, without face or boss.
            var outside = puppet.Seen(aim).Z > 0;
            using var board = puppet.DiscPath(hand + 3 * aim, aim, radius);
            puppet.Brush.Shape(board, outside ? rim : Palette.Wood);
            if (!outside)
                return;
            using var inside = puppet.DiscPath(hand + 3 * aim, aim, radius - 3);
            puppet.Brush.Fill(inside, face);
            puppet.DrawChain([(hand + 6 * aim, radius * .24f)], Palette.Steel);
        });
}
