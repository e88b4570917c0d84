/*
 * Builds a fighter from balls, limbs and plates and paints him through a puppet. The constructor
 * turns the pose into nested transforms for the whole figure, the trunk and the head, through
 * which places on the body are found. Draw lays the shadow, then DrawWithoutShadow queues legs,
 * trunk, clothes, head and either the bow or both arms, and lets the puppet paint them by depth.
 * Subclasses supply head, clothes, weapon and shield. The puppet keeps its parts after painting,
 * so a warrior is drawn once per puppet.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Draws a two-legged fighter in a pose. Lengths are hundredths of a soldier's height.</summary>
abstract class Warrior
{
    protected const float HeadRadius = 20;

    /// <summary>Heads are drawn over the trunk even when he looks away.</summary>
    protected const float HeadCloser = 14;

    // Heads turn a little towards the viewer, who looks down from above.
    const float HeadTilt = .4f, HeadHeight = 42, HipHeight = 23;

    protected readonly Puppet puppet;
    protected readonly Pose pose;
    protected readonly SKColor cloth;

    /// <summary>
    /// In each product the first factor acts first. The trunk ends with the whole and the head with
    /// the trunk, so a fall carries both along.
    /// </summary>
    readonly Matrix4x4 whole, trunk, head;

    protected Warrior(Puppet puppet, Pose pose, SKColor cloth)
    {
        (this.puppet, this.pose, this.cloth) = (puppet, pose, cloth);
        // The fall turns about the ground between the feet, before the lift: a quarter turn takes
        // a point 40 up to 40 behind.
        whole = Matrix4x4.CreateRotationX(-pose.Fall) * Matrix4x4.CreateTranslation(0, pose.Lift, 0);
        trunk = Matrix4x4.CreateRotationY(pose.Twist) * Matrix4x4.CreateRotationX(pose.Lean)
            * Matrix4x4.CreateTranslation(0, HipHeight, 0) * whole;
        var (sideways, away) = MathF.SinCos(puppet.Facing);
        // The head takes back seven tenths of lean and twist to keep its course: a lean of .5 tips
        // it by only .15. The tilt then lifts the face by up to .4 when he faces the viewer, by
        // nothing when he looks away, and turns it towards the viewer when he is seen from the
        // side.
        head = Matrix4x4.CreateRotationX(pose.HeadNod - pose.Lean * .7f - HeadTilt * (1 - away) / 2)
            * Matrix4x4.CreateRotationY(pose.HeadTurn - pose.Twist * .7f + HeadTilt * sideways)
            * Matrix4x4.CreateTranslation(0, HeadHeight, 3) * trunk;
    }

    protected Brush Brush => puppet.Brush;

    /// <summary>Width of the trunk compared to a soldier's.</summary>
    protected virtual float Girth => 1;
    protected virtual SKColor Sleeves => cloth;
    protected virtual SKColor Trousers => Palette.Trousers;
    protected virtual SKColor Magic => Palette.Trail;

    /// <summary>The distance from the hand to the weapon's tip.</summary>
    protected virtual float WeaponLength => 36;

    /// <summary>Where the weapon's edge points: the way that it swings.</summary>
    protected Vector3 Edge => AlongTrunk(new(-.4f, -WeaponAim.Z, WeaponAim.Y));

    /// <summary>
    /// Still in the trunk's own directions. Edge turns it a quarter in the plane of y and z: a
    /// weapon pointing up cuts forwards, one pointing forwards cuts down.
    /// </summary>
    Vector3 WeaponAim => pose.Swing is { } angle ? SwingAim(angle) : pose.WeaponAim;

    public void Draw()
    {
        Shadow();
        DrawWithoutShadow();
    }

    public void DrawWithoutShadow()
    {
        Legs();
        puppet.Add(OnTrunk(0, 12, 0), 0, Trunk);
        Clothes();
        puppet.Add(OnHead(0, 0, 0), HeadCloser, Head);
        if (pose.Draw is { } drawn)
            Bow(drawn);
        else
            Arms();
        puppet.Draw();
    }

    /// <summary>
    /// Runs while the puppet is painting its sorted parts, so it must paint directly: a part added
    /// now would not appear. Clothes, Weapon and Shield run earlier and queue their pieces.
    /// </summary>
    protected abstract void Head();

    /// <summary>Adds his clothes over the trunk and at the sides of the head.</summary>
    protected abstract void Clothes();
    protected abstract void Weapon(Vector3 hand, Vector3 aim);

    protected virtual void Shield(Vector3 hand, Vector3 aim) { }

    protected Vector3 OnTrunk(float x, float y, float z) => OnTrunk(new(x, y, z));
    protected Vector3 OnTrunk(Vector3 place) => Vector3.Transform(place, trunk);
    protected Vector3 AlongTrunk(Vector3 direction) => Vector3.Normalize(Vector3.TransformNormal(direction, trunk));
    protected Vector3 OnHead(float x, float y, float z) => Vector3.Transform(new(x, y, z), head);
    protected Vector3 AlongHead(float x, float y, float z) => Vector3.Normalize(Vector3.TransformNormal(new(x, y, z), head));

    void Shadow()
    {
        // A fallen body lies behind its feet, so the shadow moves back and grows: at a girth of 1,
        // from 22 by 12 standing to 36 by 19 lying.
        var fallen = MathF.Sin(pose.Fall);
        var middle = puppet.OnScreen(new(0, 0, -28 * fallen));
        Brush.Shadow(new(middle.X + 2, middle.Y), 22 * Girth + 14 * fallen, 12 * Girth + 7 * fallen);
    }

    protected virtual void Legs()
    {
        Leg(-1, pose.LeftFoot);
        Leg(1, pose.RightFoot);
    }

    void Leg(int side, Vector3 step)
    {
        var hip = Vector3.Transform(new(side * 8 * Girth, HipHeight, 0), whole);
        var rest = new Vector3(side * 9 * Girth, 5, 0) + step;
        // Standing feet follow the ground and ignore the lift, which therefore stretches the legs;
        // a falling figure takes its feet along.
        var foot = pose.Fall > 0 ? Vector3.Transform(rest, whole) : puppet.OnGround(rest);
        // A raised foot drops its toe by a quarter of the step's height: 8 up puts the toe 2 lower
        // than the foot.
        var toe = foot + Vector3.TransformNormal(new(0, -step.Y * .25f, 7), whole);
        puppet.Add((hip + foot) / 2, -6, () =>
        {
            puppet.DrawChain([(hip, 8), (foot + new Vector3(0, 2, 0), 6.5f)], Trousers);
            puppet.DrawChain([(foot, 6.5f), (toe, 5.5f)], Palette.Leather);
        });
    }

    protected virtual void Trunk()
    {
        using var body = puppet.ChainPath([(OnTrunk(0, 2, 0), 18 * Girth), (OnTrunk(0, 19, 0), 14.5f * Girth)]);
        using var belt = puppet.RingPath(OnTrunk(0, 5, 0), 18 * Girth, AlongTrunk(Vector3.UnitY));
        Brush.Shape(body, cloth);
        Brush.Inside(body, () => Brush.Line(belt, Palette.Leather, 5));
    }

    protected void Cloak(SKColor colour, SKColor? hem = null)
    {
        Vector3[] lowerEdge =
            [OnTrunk(21, 6, -14), OnTrunk(17, -10, -19), OnTrunk(0, -15, -21), OnTrunk(-17, -10, -19), OnTrunk(-21, 6, -14)];
        // The cloak's middle is behind the trunk's, so sorting puts it over the body when he looks
        // away and under it when he faces the viewer. Without a hem the line is transparent.
        puppet.Plate([OnTrunk(-14, 28, -4), OnTrunk(14, 28, -4), .. lowerEdge], colour, -2, () => puppet.DrawLine(hem ?? SKColor.Empty, 17, lowerEdge));
    }

    protected void FurCollar(SKColor colour) => puppet.Chain(
        [.. Enumerable.Range(0, 9).Select(eighth =>
        {
            // Nine balls at steps of an eighth turn: the last falls on the first and closes the
            // ring.
            var (sin, cos) = MathF.SinCos(eighth * MathF.PI / 4);
            return (OnTrunk(13 * Girth * sin, 26, 10 * Girth * cos), 6.5f);
        })], colour, 8);

    void Arms()
    {
        // Girth moves the hands sideways only: at 1.2, a hand at x -20 goes to -24.
        var girth = new Vector3(Girth, 1, 1);
        var weapon = OnTrunk(girth * (pose.Swing is { } angle ? SwingHand(angle) : pose.WeaponHand));
        var shield = OnTrunk(girth * pose.ShieldHand);
        var aim = AlongTrunk(WeaponAim);
        Arm(-1, weapon);
        Arm(1, shield);
        Weapon(weapon, aim);
        Shield(shield, AlongTrunk(pose.ShieldAim));
        if (pose is { Swing: { } to, TrailFrom: { } from })
            Trail(from, to);
        if (pose.Spell > 0)
            Spell(weapon + WeaponLength * aim);
    }

    /// <summary>Down in front of the body if he is seen from the side, otherwise beside it: wherever the blade can be seen.</summary>
    Vector3 SwingDirection(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        // The sine exceeds .5 when his right side is well turned to the viewer; only then does the
        // forward swing cross to the right.
        var inwards = MathF.Sin(puppet.Facing) > .5f ? .45f : -.4f;
        return Vector3.Normalize(new(inwards * sin - .35f * cos, cos, sin));
    }

    /// <summary>
    /// The arm stretches as it swings, from 17 straight up to 24 straight forwards.
    /// </summary>
    Vector3 SwingHand(float angle) => new Vector3(-12, 20, 1) + (17 + 7 * MathF.Sin(angle)) * SwingDirection(angle);

    Vector3 SwingAim(float angle) => SwingDirection(angle + .25f);

    void Arm(int side, Vector3 hand)
    {
        var shoulder = OnTrunk(side * 14 * Girth, 20, 0);
        // The sleeve stops three quarters of the way, and the hand is moved closer than it, so the
        // fist shows over its end.
        puppet.Limb(shoulder, 7, Vector3.Lerp(shoulder, hand, .75f), 5.5f, Sleeves, 4);
        puppet.Ball(hand, 5.5f, Palette.Skin, 7);
    }

    /// <summary>A pale crescent where the blade has just been.</summary>
    void Trail(float from, float to)
    {
        Vector3 Blade(float angle, float reach) => OnTrunk(SwingHand(angle) + reach * SwingAim(angle));
        var angles = Outlines.Steps(from, to).ToArray();
        var outer = angles.Select(angle => puppet.OnScreen(Blade(angle, WeaponLength)));
        // The inner edge starts at the weapon's tip and shrinks to .35 of its length, so the
        // crescent opens from a point at 'from' to its widest at 'to'.
        var inner = angles.Select(angle => puppet.OnScreen(Blade(angle, WeaponLength * (1 - .65f * (angle - from) / (to - from)))));
        puppet.Add(Blade(to, 20), -4, () =>
        {
            using var path = Shapes.Polygon(outer.Concat(inner.Reverse()));
            Brush.Fill(path, Palette.Trail);
        });
    }

    /// <summary>A burst of light at the weapon's tip.</summary>
    void Spell(Vector3 tip) => puppet.Add(tip, 30, () =>
    {
        puppet.DrawStar(tip, 8, 24 * pose.Spell, 13 * pose.Spell, Magic.WithAlpha(210));
        Brush.Oval(puppet.OnScreen(tip), 9 * pose.Spell, 9 * pose.Spell, SKColors.White);
    });

    void Bow(float drawn)
    {
        // The body must not hide the bow: seen from behind, he aims higher, and seen from behind or in front, he tilts it more.
        var away = MathF.Cos(puppet.Facing);
        var (rise, level) = MathF.SinCos(.3f + .35f * away);
        var aim = new Vector3(0, rise, level);
        // At right angles to the aim for any sideways tilt, because level * rise and -rise * level
        // cancel.
        var along = Vector3.Normalize(new(-.4f - MathF.Abs(away), level, -rise));
        var eye = new Vector3(2, 21, 3);
        var grip = eye + 33 * aim + new Vector3(5, 0, 0);
        // At rest the string is 25 before the eye, almost level with the bow's tips at 33 - 9 =
        // 24; fully drawn, it is 1 before it.
        var pull = eye + (25 - 24 * drawn) * aim;
        // 'way' runs from -1 to 1 along the bow. A full draw shortens each half from 31 to 26 and
        // takes the tips 7 farther back; the square keeps the middle still and bends both ends
        // alike.
        Vector3 Limb(float way, float back) => OnTrunk(grip + way * (31 - 5 * drawn) * along - (back + 7 * drawn * way * way) * aim);
        Arm(1, OnTrunk(grip));
        Arm(-1, OnTrunk(pull - 2 * aim));
        puppet.Add(OnTrunk(grip), 12, () =>
        {
            using var bow = puppet.ChainPath(
                [(Limb(1, 9), 1.3f), (Limb(.6f, 1), 2.6f), (Limb(0, -1), 3), (Limb(-.6f, 1), 2.6f), (Limb(-1, 9), 1.3f)]);
            puppet.DrawLine(Palette.White, 1.6f, Limb(1, 9), OnTrunk(pull), Limb(-1, 9));
            Brush.Shape(bow, Palette.Wood, 1.5f);
            if (pose.ArrowOnString)
                Arrow(puppet.OnScreen(OnTrunk(pull)), puppet.OnScreen(OnTrunk(pull + 42 * aim + new Vector3(4, 0, 0))));
        });
        // With both hands on the bow, the shield hangs on his back, facing backwards.
        Shield(OnTrunk(0, 14, -17), AlongTrunk(-Vector3.UnitZ));
    }

    void Arrow(SKPoint tail, SKPoint tip)
    {
        using var shaft = Outlines.Chain([(tail, 1.2f), (tip, 1.2f)]);
        using var head = Outlines.Chain([(tip, 3), (tip + new SKPoint((tip.X - tail.X) * .15f, (tip.Y - tail.Y) * .15f), .8f)]);
        Brush.Shape(shaft, Palette.Horn, 0);
        Brush.Shape(head, Palette.Steel, 1);
    }

    /// <summary>
    /// The limit is below 0 so that a head in profile still gets its face.
    /// </summary>
    protected bool LooksAway => puppet.Seen(AlongHead(0, 0, 1)).Z < -.2f;

    /// <summary>The ball of the head, with a face and a beard on it unless he looks away.</summary>
    protected void HeadWithBeard(SKColor hair, float beardLength) => HeadWithFace(hair, () => puppet.DrawChain(
        [
            (OnHead(-13, -11, 5), 5), (OnHead(-5, -17, 9), 6.5f), (OnHead(0, -beardLength, 11), 4),
            (OnHead(5, -17, 9), 6.5f), (OnHead(13, -11, 5), 5)
        ], hair));

    /// <summary>The ball of the head, with a face on it unless it looks away.</summary>
    /// <param name="beard">Draws anything that hangs from the face.</param>
    protected void HeadWithFace(SKColor hair, Action? beard = null)
    {
        var centre = OnHead(0, 0, 0);
        puppet.DrawChain([(centre, HeadRadius)], hair);
        if (LooksAway)
            return;
        puppet.DrawCap(centre, HeadRadius, AlongHead(0, 0, 1), 1.15f, Palette.Skin);
        // The beard comes before eyes and nose, so it cannot cover them.
        beard?.Invoke();
        foreach (var side in Puppet.Sides)
        {
            puppet.DrawSpot(centre, HeadRadius, AlongHead(side * .4f, .08f, 1), 3, 4.4f, Palette.Outline);
            puppet.DrawSpot(centre, HeadRadius, AlongHead(side * .4f - .06f, .15f, 1), 1, 1.3f, Palette.White);
        }
        puppet.DrawSpot(centre, HeadRadius + 1, AlongHead(0, -.16f, 1), 4.2f, 3.4f, Palette.Skin.Times(.88f));
    }

    /// <summary>A round cap with a rim around the brow.</summary>
    protected void Cap(SKColor colour, SKColor rim)
    {
        var (centre, up) = (OnHead(0, 0, 0), AlongHead(0, 1, -.12f));
        puppet.DrawCap(centre, HeadRadius + 2.5f, up, 1.16f, colour);
        // The cap ends about 9 above the centre (22.5 * cos 1.16); the ring at 10.5 hides that
        // edge, and its two widths leave 2 of outline on either side of the rim.
        using var ring = puppet.RingPath(centre + 10.5f * up, HeadRadius, up);
        Brush.Line(ring, Palette.Outline, 9);
        Brush.Line(ring, rim, 5);
    }
}
