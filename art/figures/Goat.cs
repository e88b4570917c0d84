/*
 * Builds a goat for one pose and one coat out of parts handed to a puppet, which draws them when
 * Draw ends. Trunk, hips and tail follow the body's matrix, and the head has a matrix of its own
 * on top of that. The feet are placed on the ground instead, so the legs stretch between a moving
 * body and hooves that keep to the gait.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

sealed class Goat(Puppet puppet, GoatPose pose, GoatCoat coat)
{
    // The body tips forwards and back with the gallop.
    readonly Matrix4x4 body = Matrix4x4.CreateRotationX(.14f * MathF.Sin(MathF.Tau * pose.Gallop ?? 0))
        * Matrix4x4.CreateTranslation(0, 30 + pose.Lift, pose.Forwards);

    public void Draw()
    {
        puppet.Brush.Shadow(new(2, 0), 30, 17);
        foreach (var side in Puppet.Sides)
        {
            Leg(side, front: false);
            Leg(side, front: true);
        }
        puppet.Chain([(On(0, 2, -17), 15), (On(0, 3, 0), 14), (On(0, 4, 14), 15)], coat.Fur);
        puppet.Limb(On(0, 12, -29), 4.5f, On(0, 20, -36), 2, coat.Fur);
        Head();
        // Both are needed: the coat says whether this goat glitters at all, the pose how strongly
        // in this frame.
        if (coat.Sparkles && pose.Sparkle > 0)
            Sparkle();
        puppet.Draw();
    }

    Vector3 On(float x, float y, float z) => Vector3.Transform(new(x, y, z), body);

    void Leg(int side, bool front)
    {
        // The foot bypasses On, as the body's tipping and lift would otherwise drag the hooves off
        // the ground; the hip below does go through it.
        var foot = puppet.OnGround(new Vector3(side * 9, 4, front ? 15 : -17) + pose.Foot(front, side));
        var hip = On(side * 8, -4, front ? 13 : -16);
        puppet.Add((hip + foot) / 2, -5, () =>
        {
            puppet.DrawChain([(hip, 6.5f), (foot, 4.2f)], coat.Fur);
            puppet.DrawChain([(foot, 4.6f)], coat.Hooves);
        });
    }

    void Head()
    {
        // Applied from left to right: the head tips about its own middle, moves to the end of the
        // neck, then follows the body. A HeadLow of 1 also drops it from 29 to 19; a negative one
        // raises it.
        var nod = Matrix4x4.CreateRotationX(pose.HeadLow) * Matrix4x4.CreateTranslation(0, 29 - 10 * pose.HeadLow, 31) * body;
        Vector3 At(float x, float y, float z) => Vector3.Transform(new(x, y, z), nod);
        puppet.Limb(On(0, 8, 17), 11, At(0, -5, -3), 10, coat.Fur, 2);
        foreach (var side in Puppet.Sides)
        {
            puppet.Chain(
                [
                    (At(side * 6, 12, -3), 4.5f), (At(side * 11, 23, -10), 4.5f),
                    (At(side * 16, 24, -22), 3.6f), (At(side * 19, 16, -31), 1.3f)
                ], coat.Horns, 6);
            puppet.Limb(At(side * 12, 2, -6), 3.5f, At(side * 23, -3, -10), 2, coat.Fur, 11);
        }
        puppet.Limb(At(0, -11, 15), 4.4f, At(0, -29, 17), 1, coat.Fur.Times(.75f), 7);
        puppet.Add(At(0, 0, 2), 12, () =>
        {
            var (skull, muzzle) = (At(0, 0, 0), At(0, -6, 16));
            puppet.DrawChain([(skull, 14.5f), (muzzle, 8.5f)], coat.Fur);
            foreach (var side in Puppet.Sides)
            {
                // The skull is the transformed origin, so the difference is a direction without
                // any offset. That is why the nostrils on the muzzle subtract the skull too.
                var eye = At(side * .75f, .35f, .8f) - skull;
                puppet.DrawSpot(skull, 14, eye, 4.6f, 4.8f, coat.Eyes);
                puppet.DrawSpot(skull, 14, eye, 2, 3.2f, Palette.Outline);
                puppet.DrawSpot(skull, 14, eye + .4f * Vector3.UnitY, 5.4f, 2, Palette.Outline);
                puppet.DrawSpot(muzzle, 8.5f, At(side * .5f, .2f, 1) - skull, 1.5f, 1.9f, Palette.Outline);
            }
        });
    }

    void Sparkle()
    {
        // The stars ride with the body and grow with the pose: at a Sparkle of .4 the first one
        // reaches 3.6 instead of 9.
        foreach (var (x, y, z, size) in ((float, float, float, float)[])[(-16, 22, 4, 9), (14, 12, -24, 7), (4, 40, 26, 6)])
            puppet.Add(On(x, y, z), 60, () =>
                puppet.DrawStar(On(x, y, z), 4, size * pose.Sparkle, .3f * size * pose.Sparkle, SKColors.White));
    }
}
