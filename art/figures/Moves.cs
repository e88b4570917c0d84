/*
 * Builds the lists of moves that soldiers, free men and heroes are drawn with. Every frame is a
 * copy of Pose.Rest with some values replaced, often by way of a base pose that several frames of
 * the action share. FreeMan and Heroes are made from All by matching the names of its moves, so a
 * move renamed there must be renamed in their filters as well. Static fields are set in the order
 * they are written, so All has to stay above the two.
 */
using System.Numerics;

namespace Skirmora.Art;

/// <summary>The frames of a warrior's actions.</summary>
static class Moves
{
    /// <summary>
    /// Used for both the feet in Run and RunStride, so that the distance covered matches the steps.
    /// </summary>
    const float Reach = 17;

    /// <summary>How far one cycle of a run carries him, in hundredths of a soldier's height.</summary>
    public static readonly float RunStride = Gait.Stride(Reach);

    /// <summary>
    /// With FewViews an action is drawn from two sides instead of five: death needs 12 drawings
    /// rather than 30.
    /// </summary>
    public static readonly Move<Pose>[] All =
    [
        new("idle", Idle()),
        new("run", [.. Enumerable.Range(0, Gait.Frames).Select(Run)]),
        new("attack", Attack()),
        new("shoot", Shoot()),
        new("collect", Collect(), FewViews: true),
        new("death", Death(), FewViews: true),
    ];

    /// <summary>A free soldier sits on the ground, which also sets him apart from the armies.</summary>
    public static readonly Move<Pose>[] FreeMan = [new("idle", Sit()), .. All.Where(move => move.Name is "attack" or "collect")];

    /// <summary>Heroes don't shoot arrows, they work magic.</summary>
    public static readonly Move<Pose>[] Heroes = [.. All.Select(move => move.Name == "shoot" ? new Move<Pose>("shoot", Cast()) : move)];

    /// <summary>Bends his knees, stretches, lifts the weapon and looks around. Starts at rest, so that it can pause there.</summary>
    static Pose[] Idle()
    {
        // Raised shifts both hands from their rest by one height, the weapon hand much more: at 12
        // it moves by (-3, 12, 3), the shield hand by (3, 3.6, 0). A negative height lowers them.
        var rest = Pose.Rest;
        Pose Raised(float height) => rest with
        {
            WeaponHand = rest.WeaponHand + height * new Vector3(-.25f, 1, .25f),
            ShieldHand = rest.ShieldHand + height * new Vector3(.25f, .3f, 0)
        };
        var bent = Raised(-4) with { Lift = -4, Lean = .12f, HeadNod = .1f };
        var up = Raised(6) with { Lift = 1, Lean = -.05f, HeadTurn = .25f };
        var stretched = Raised(12) with { Lift = 3, Lean = -.1f, HeadTurn = .4f };
        // Goes out to the stretch and back through the same poses, so the loop closes without a
        // jump and repeated frames can share a drawing.
        return [rest, bent, up, stretched, up, bent];
    }

    /// <summary>With his axe on his knees, he breathes and looks around.</summary>
    static Pose[] Sit()
    {
        // The body sinks by 16 while the feet stay at ground height and slide 17 forwards, which
        // lays the legs out in front.
        var sitting = Pose.Rest with
        {
            Lift = -16,
            LeftFoot = new(-2, 0, 17),
            RightFoot = new(2, 0, 17),
            WeaponHand = new(-13, 9, 15),
            WeaponAim = new(1, .15f, .1f),
            ShieldHand = new(13, 9, 14)
        };
        var breathing = sitting with { Lift = -15, HeadNod = -.06f };
        var looking = breathing with { HeadTurn = .35f };
        // Six frames from three poses; the last one is held for two frames, so the look to the
        // side lasts longer.
        return [sitting, breathing, sitting, breathing, looking, looking];
    }

    static Pose Run(int frame)
    {
        var phase = frame / (float)Gait.Frames;
        // Runs once through a cycle, from 1 at phase .125 to -1 at .625, and drives the arms, with
        // the twist and the shield hand going against the weapon hand.
        var swing = MathF.Sin(MathF.Tau * (phase + .125f));
        // Runs twice through a cycle, once for each step. At phase .125 the right foot is under
        // the body and Lift is at its lowest, 2.5 - 4 = -1.5; at .375 both feet are in the air and
        // it reaches 6.5. The left foot does the same half a cycle later.
        var bounce = MathF.Cos(2 * MathF.Tau * (phase - .125f));
        return Pose.Rest with
        {
            Lift = 2.5f - 4 * bounce,
            Lean = .24f,
            Twist = -.22f * swing,
            HeadNod = -.1f + .06f * bounce,
            RightFoot = Gait.Foot(phase, Reach, lift: 15),
            LeftFoot = Gait.Foot(phase + .5f, Reach, lift: 15),
            WeaponHand = new(-19, 11 + 3 * swing, 6 + 9 * swing),
            WeaponAim = new(-.2f, 1, .75f + .35f * swing),
            ShieldHand = new(17, 15 - 2 * swing, 9 - 6 * swing),
        };
    }

    static Pose[] Attack()
    {
        // The left foot goes from -7 behind to 15 in front between stand and lunge. The third
        // frame, still on the way, replaces it with a raised foot at 8.
        var stand = Pose.Rest with { LeftFoot = new(-1, 0, -7), RightFoot = new(2, 0, 8) };
        var lunge = stand with { LeftFoot = new(-1, 0, 15), RightFoot = new(2, 0, -9), ShieldHand = new(19, 9, 2) };
        // Swing winds back to -1.1, comes down to 1.6 and returns halfway. TrailFrom is set just
        // in the three lunging frames, and lies behind Swing in each of them.
        return
        [
            stand with { Swing = -.5f, Lift = -2, Lean = -.1f, Twist = .3f },
            stand with { Swing = -1.1f, Lift = 3, Lean = -.28f, Twist = .5f, HeadNod = .1f },
            lunge with { Swing = .3f, TrailFrom = -1.2f, Lift = 6, Lean = .1f, LeftFoot = new(-1, 8, 8) },
            lunge with { Swing = 1.35f, TrailFrom = -.6f, Lift = -4, Lean = .42f, Twist = -.15f, HeadNod = -.1f },
            lunge with { Swing = 1.6f, TrailFrom = .5f, Lift = -5, Lean = .4f, Twist = -.2f, HeadNod = -.1f },
            stand with { Swing = .9f, Lift = -2, Lean = .15f, Twist = -.1f },
        ];
    }

    static Pose[] Shoot()
    {
        // ArrowOnString is set for all frames here and must be cleared in the last two, after the
        // shot.
        var stand = Pose.Rest with { LeftFoot = new(-2, 0, -7), RightFoot = new(2, 0, 7), Twist = -.35f, ArrowOnString = true };
        var aimed = stand with { Draw = 1, Lean = -.13f, Lift = 1 };
        // Draw grows from 0 to 1, is held for a second frame, and falls back to 0 in the fifth,
        // where the arrow is gone.
        return
        [
            stand with { Draw = 0, Lean = .1f },
            stand with { Draw = .5f, Lean = -.03f },
            aimed,
            aimed,
            stand with { Draw = 0, Lean = .12f, ArrowOnString = false, Lift = -2 },
            stand with { Draw = .1f, Lean = .05f, ArrowOnString = false },
        ];
    }

    static Pose[] Cast()
    {
        var raised = Pose.Rest with
        {
            Lean = -.12f,
            HeadNod = -.15f,
            WeaponHand = new(-20, 34, 6),
            WeaponAim = new(-.15f, 1, .1f),
            ShieldHand = new(22, 18, 6)
        };
        var thrust = Pose.Rest with
        {
            Lean = .28f,
            RightFoot = new(1, 0, 11),
            LeftFoot = new(-1, 0, -8),
            WeaponHand = new(-16, 20, 22),
            WeaponAim = new(.1f, .45f, 1)
        };
        // Six frames, as many as in Shoot, whose place this takes. The spell grows while the
        // weapon is raised, peaks at 1.2 in the thrust and fades to .4 as he straightens up.
        return
        [
            raised with { Spell = .4f },
            raised with { Lift = 4, Spell = 1 },
            raised with { Lift = 4, Spell = 1 },
            thrust with { Spell = 1.2f },
            thrust with { Spell = 1.2f },
            thrust with { Lean = .1f, Spell = .4f },
        ];
    }

    /// <summary>Joins the army: jumps up with a cheer and lands.</summary>
    static Pose[] Collect()
    {
        var cheer = Pose.Rest with
        {
            HeadNod = -.25f,
            WeaponHand = new(-20, 36, 4),
            WeaponAim = new(-.3f, 1, .1f),
            ShieldHand = new(19, 26, 8)
        };
        // The jump goes -6, 12, 24, 20, 6, -5, with bent knees at both ends. In the air each foot
        // is given a height a little below Lift, or the legs would stretch down to the ground.
        return
        [
            Pose.Rest with { Lift = -6, Lean = .25f },
            cheer with { Lift = 12, LeftFoot = new(0, 6, -5), RightFoot = new(0, 8, 4) },
            cheer with { Lift = 24, LeftFoot = new(-4, 22, -6), RightFoot = new(4, 23, 2), WeaponHand = new(-20, 40, 4) },
            cheer with { Lift = 20, LeftFoot = new(-4, 18, -4), RightFoot = new(4, 19, 2) },
            cheer with { Lift = 6, LeftFoot = new(-2, 4, -2), RightFoot = new(2, 4, 3) },
            Pose.Rest with { Lift = -5, Lean = .2f },
        ];
    }

    static Pose[] Death()
    {
        var hit = Pose.Rest with
        {
            HeadNod = -.2f,
            WeaponHand = new(-24, 22, 2),
            WeaponAim = new(-1, .7f, 0),
            ShieldHand = new(22, 18, 2)
        };
        // Fall ends at 1.57, a quarter turn, so he lies flat. Lift drops to 9, rises to 15 and
        // settles at 11, which makes the body bounce once as it lands. The last two frames replace
        // the thrown-back head of the shared pose.
        return
        [
            hit with { Lean = -.2f, Lift = 2, RightFoot = new(1, 2, 6) },
            hit with { Fall = .45f, Lift = 10, LeftFoot = new(-1, 0, 4), RightFoot = new(2, 4, 12) },
            hit with { Fall = .95f, Lift = 14, LeftFoot = new(-3, 2, 8), RightFoot = new(4, 8, 16) },
            hit with { Fall = 1.45f, Lift = 9, LeftFoot = new(-4, 2, 6), RightFoot = new(5, 8, 10) },
            hit with { Fall = 1.5f, Lift = 15, LeftFoot = new(-4, 4, 4), RightFoot = new(5, 9, 9), HeadNod = .1f },
            hit with { Fall = 1.57f, Lift = 11, LeftFoot = new(-5, 0, 2), RightFoot = new(6, 0, 3), HeadNod = 0 },
        ];
    }
}
