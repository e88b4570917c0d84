namespace Skirmora.SwarmLogic;

/// <summary>A swarm's sword, which rests at its edge until it swings.</summary>
public sealed class ActiveSkillSwordFx(Sprite sword, Sprite trail) : SwarmEffect
{
    /// <summary>The angle of the sweep in degrees, for cards with 1, 2 and 3 stars.</summary>
    public static readonly int[] Sweeps = [45, 90, 180];

    /// <summary>How many seconds the sweep takes, for cards with 1, 2 and 3 stars.</summary>
    static readonly float[] SwingTimes = [0.2f, 0.3f, 0.375f];

    /// <summary>
    /// The size of a resting sword, relative to its full size, and its position in degrees: at the bottom right of the swarm, away from the labels.
    /// </summary>
    const float SizeAtRest = 0.5f, PlaceAtRest = 135;

    /// <summary>The radius of the trail's picture, in units.</summary>
    const float TrailReach = 16;

    /// <summary>The opacity of the area within the sword's reach, which is shown while the sword is ready.</summary>
    const float ReachAlpha = 0.5f;

    const float FadeTime = 0.35f, ReturnTime = 0.6f;

    /// <summary>Seconds since the swing began.</summary>
    float time;

    /// <summary>The angle of the sweep, in degrees, and how many seconds it takes.</summary>
    int angle;
    float swingTime;

    public override bool IsOver => Swarm.StarsOf(ActiveSkillType.Sword) == 0 && time > swingTime + FadeTime;

    public static SceneObject Build()
    {
        Sprite sword = new("ground/sword") { Lies = true, Order = 1 }, trail = new("ground/sweep/45") { Lies = true, Order = -1 };
        return new("sword")
        {
            Components = { new ActiveSkillSwordFx(sword, trail) },
            Children = { new("blade") { Components = { sword } }, new("trail") { Components = { trail } } },
        };
    }

    protected override void Begin() => Prepare(Swarm.StarsOf(ActiveSkillType.Sword), time: float.PositiveInfinity);

    public void PlayAnimation(int starLevel) => Prepare(starLevel, time: 0);

    void Prepare(int stars, float time)
    {
        this.time = time;
        var level = Math.Clamp(stars, 1, Sweeps.Length) - 1;
        (angle, swingTime) = (Sweeps[level], SwingTimes[level]);
        trail.Picture = Pictures.Find($"ground/sweep/{angle}");
    }

    protected override void Live()
    {
        time += Time.Delta;
        var (radius, reach) = (Swarm.GetRadius(), Balancing.Instance.SkillSwordAttackRadius);
        var swing = Ease.InOutSine(Math.Min(1, time / swingTime));
        var rest = Ease.InOutSine(Math.Clamp((time - swingTime - FadeTime) / ReturnTime, 0, 1));
        var heading = Swarm.SwarmDirection.Angle();
        var strike = heading + angle * (swing - 0.5f);
        Place(strike + MathF.IEEERemainder(PlaceAtRest - strike, 360) * rest, radius);
        trail.Object.LocalAngle = heading;
        sword.Object.LocalScale = new(float.Lerp(1, SizeAtRest, rest) * reach / sword.Picture!.Size.Y);
        sword.Alpha = Alpha;
        trail.Object.LocalScale = new((radius + reach) / TrailReach);
        var shown = rest > 0 && Swarm.IsOwnPlayerSwarm && Swarm.IsReadyFor(ActiveSkillType.Sword)
            ? ReachAlpha * rest
            : swing * Math.Clamp(1 - (time - swingTime) / FadeTime, 0, 1);
        trail.Color = Swarm.ArmyColor.WithAlpha(Alpha * shown);
    }

    void Place(float degrees, float distance)
    {
        sword.Object.LocalAngle = degrees;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        sword.Object.LocalPosition = new Vector3(sin, 0, cos) * distance;
    }
}
