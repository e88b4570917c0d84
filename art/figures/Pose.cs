using System.Numerics;

namespace Skirmora.Art;

/// <summary>
/// How a warrior stands in one frame. Places are in hundredths of his height (x right, y up, z forwards), angles in radians;
/// he holds the shield in the right hand, the one that is closer to the viewer in every facing that is drawn.
/// </summary>
sealed record Pose
{
    public static readonly Pose Rest = new();

    /// <summary>How high the whole figure is above its resting place.</summary>
    public float Lift { get; init; }

    /// <summary>Forward lean of the trunk, and turn of the chest to the right.</summary>
    public float Lean { get; init; }
    public float Twist { get; init; }

    /// <summary>Backward fall of the whole figure: a quarter turn lies on the ground.</summary>
    public float Fall { get; init; }

    public float HeadNod { get; init; }
    public float HeadTurn { get; init; }

    /// <summary>The feet, measured from where they rest.</summary>
    public Vector3 LeftFoot { get; init; }
    public Vector3 RightFoot { get; init; }

    /// <summary>The hands, measured from the hips, and the directions in which weapon and shield point.</summary>
    public Vector3 WeaponHand { get; init; } = new(-20, 9, 9);
    public Vector3 WeaponAim { get; init; } = new(-.4f, 1, .45f);
    public Vector3 ShieldHand { get; init; } = new(17, 10, 11);
    public Vector3 ShieldAim { get; init; } = new(.75f, .1f, .7f);

    /// <summary>The angle of a swinging weapon, instead of its hand and aim: 0 is straight up, a quarter turn is forwards.</summary>
    public float? Swing { get; init; }

    /// <summary>Where the swing began, if it leaves a trail in this frame.</summary>
    public float? TrailFrom { get; init; }

    /// <summary>How far the bow is drawn, from 0 to 1; null while he carries weapon and shield.</summary>
    public float? Draw { get; init; }
    public bool ArrowOnString { get; init; }

    /// <summary>Size of the light at the weapon's tip while he works magic.</summary>
    public float Spell { get; init; }
}
