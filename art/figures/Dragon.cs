/*
 * Builds a flying dragon for one pose out of parts that are handed to a puppet. Draw adds wings,
 * legs, tail, trunk and head, and calls the puppet's own Draw last, when all parts are there.
 * Nearly everything is placed through On, which carries points from the body's space into the
 * puppet's, so the parts bob and lean together. Beat drives wings, height and tail; Flame opens
 * the jaw and sizes the fire.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

sealed class Dragon(Puppet puppet, DragonPose pose)
{
    static readonly SKColor Scales = new(0x3F, 0xA8, 0x73), Membrane = new(0x62, 0xCB, 0x98),
        Belly = new(0xF0, 0xD5, 0x8A), Eyes = new(0xFF, 0xE1, 0x4A);

    /// <summary>
    /// From the largest to the smallest, because Flame paints them in this order and each must
    /// leave the one before visible around it.
    /// </summary>
    static readonly (float Size, SKColor Colour)[] Fire =
        [(1, new(0xFF, 0x6A, 0x1F)), (.7f, new(0xFF, 0xB3, 0x2E)), (.4f, new(0xFF, 0xF3, 0xA8))];

    /// <summary>
    /// 1 with the wings at their highest (beat 0), -1 at their lowest (beat .5).
    /// </summary>
    readonly float wing = MathF.Cos(MathF.Tau * pose.Beat);
    /// <summary>
    /// The left matrix applies first, so the dragon leans about its own middle and is then lifted.
    /// Its height runs from 78 to 90 and is near its lowest while the wings are up.
    /// </summary>
    readonly Matrix4x4 body = Matrix4x4.CreateRotationX(pose.Lean)
        * Matrix4x4.CreateTranslation(0, 84 - 6 * MathF.Cos(MathF.Tau * pose.Beat + .6f), 0);

    public void Draw()
    {
        puppet.Brush.Shadow(new(0, 0), 44, 25);
        foreach (var side in Puppet.Sides)
        {
            Wing(side);
            puppet.Chain([(On(side * 9, -8, 4), 6), (On(side * 11, -17, -2), 4.5f), (On(side * 11, -21, 6), 3)], Scales, -2);
            puppet.Chain([(On(side * 8, -6, -22), 6.5f), (On(side * 10, -16, -30), 4.5f), (On(side * 10, -21, -24), 3)], Scales, -2);
        }
        Tail(7 * MathF.Sin(MathF.Tau * pose.Beat));
        puppet.Chain([(On(0, 0, -24), 13), (On(0, 0, 0), 17), (On(0, 6, 16), 13), (On(0, 18, 28), 9.5f)], Scales, 4);
        puppet.Chain([(On(0, -11, -14), 9), (On(0, -12, 3), 12), (On(0, 0, 21), 9)], Belly, 2);
        for (var i = 0; i < 4; i++)
            puppet.Limb(On(0, 13 - i * .5f, 8 - i * 13), 4, On(0, 23 - i * 1.5f, 3 - i * 13), 1, Palette.Horn, 12);
        Head();
        puppet.Draw();
    }

    Vector3 On(float x, float y, float z) => Vector3.Transform(new(x, y, z), body);

    /// <summary>
    /// The sideways offset grows towards the end: with a sway of 7 the last link is 9.1 off the
    /// middle. The fin uses the same factor 1.3 to stay attached.
    /// </summary>
    void Tail(float sway)
    {
        puppet.Chain([(On(0, 0, -24), 12), (On(.4f * sway, 0, -42), 8), (On(sway, 4, -60), 5), (On(1.3f * sway, 11, -76), 2)], Scales);
        var tip = 1.3f * sway;
        puppet.Plate([On(tip, 10, -74), On(tip - 8, 15, -84), On(tip, 18, -97), On(tip + 8, 15, -84)], Membrane, 1);
    }

    /// <summary>Three fingers with a scalloped skin between them; the tip lags behind the beat.</summary>
    void Wing(int side)
    {
        Vector3 At(float reach, float z)
        {
            // The sine runs a quarter beat behind the cosine in wing and counts more the further
            // out a point is. At the shoulder it adds nothing; at a reach of 85 it delays the
            // swing by about 18 degrees.
            var bend = .75f * wing + .25f * reach / 85 * MathF.Sin(MathF.Tau * pose.Beat);
            return On(side * (9 + reach * MathF.Cos(bend)), 9 + reach * MathF.Sin(bend), z);
        }
        // The order matters, as the indices are used below: 0 is the shoulder, 1 the wrist, 2, 4
        // and 6 the finger tips, with the hollows of the skin between them.
        var skin = new[] { At(0, 10), At(40, 20), At(86, 2), At(66, -8), At(62, -26), At(42, -17), At(30, -32), At(16, -20), At(0, -18) };
        puppet.Add(At(40, 0), 8, () =>
        {
            using var path = Shapes.Polygon(skin.Select(puppet.OnScreen));
            puppet.Brush.Shape(path, Membrane);
            foreach (var tip in (Vector3[])[skin[4], skin[6]])
                puppet.DrawLine(Membrane.Shaded(), 2.5f, skin[1], tip);
            puppet.DrawChain([(skin[0], 5), (skin[1], 4.5f), (skin[2], 1.5f)], Scales);
        });
    }

    void Head()
    {
        var open = pose.Flame > 0 ? 5 : 0;
        foreach (var side in Puppet.Sides)
            puppet.Chain([(On(side * 6, 38, 32), 4), (On(side * 10, 46, 22), 3), (On(side * 11, 48, 13), 1)], Palette.Horn, 12);
        if (pose.Flame > 0)
            Flame();
        puppet.Limb(On(0, 24, 40), 6, On(0, 18 - open, 54), 4, Scales.Times(.85f), 8);
        puppet.Add(On(0, 32, 40), 12, () =>
        {
            var (skull, snout) = (On(0, 32, 36), On(0, 28, 56));
            puppet.DrawChain([(skull, 15), (snout, 8.5f)], Scales);
            foreach (var side in Puppet.Sides)
            {
                // Subtracting the transformed origin removes the body's height and leaves a pure
                // direction, turned with the lean.
                var eye = On(side, .6f, .7f) - On(0, 0, 0);
                puppet.DrawSpot(skull, 15, eye, 5, 5, Eyes);
                puppet.DrawSpot(skull, 15, eye, 2.2f, 3.6f, Palette.Outline);
                puppet.DrawSpot(skull, 15, eye + .4f * Vector3.UnitY, 6, 2.2f, Palette.Outline);
                puppet.DrawSpot(snout, 8.5f, On(side * .6f, .5f, 1) - On(0, 0, 0), 1.4f, 1.4f, Palette.Outline);
            }
        });
    }

    void Flame()
    {
        // Flame shortens the fire's reach but not its drop of 24. At full flame the outer layer
        // ends at far = .9, so at z = 106.8; the inner ones end sooner.
        Vector3 At(float far) => On(0, 21 - far * 24, 60 + far * 52 * pose.Flame);
        puppet.Add(At(.5f), 6, () =>
        {
            foreach (var (size, colour) in Fire)
            {
                var width = size * pose.Flame;
                using var path = puppet.ChainPath([(At(0), 4 * size), (At(.4f), 10 * width), (At(.5f + .4f * size), 15 * width)]);
                puppet.Brush.Fill(path, colour);
            }
        });
    }
}
