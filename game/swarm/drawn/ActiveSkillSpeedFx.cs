namespace Skirmora.SwarmLogic;

/// <summary>Streaks of wind behind a swarm with a speed card, visible while it walks.</summary>
public sealed class ActiveSkillSpeedFx(Sprite streaks) : SwarmEffect
{
    /// <summary>The width of the streaks, relative to the swarm's.</summary>
    const float Width = 0.85f;

    /// <summary>How much the length of the streaks varies, relative to their length, and how many times per second.</summary>
    const float Sway = 0.2f, Pace = 2.5f;

    const float FullAlpha = 1, SecondsToShow = 0.3f;

    /// <summary>How visible the wind is, from 0 (the swarm is standing) to 1.</summary>
    float share;

    public override bool IsOver => Swarm.StarsOf(ActiveSkillType.Speed) == 0;

    public static SceneObject Build()
    {
        var streaks = new Sprite("ground/haste") { Lies = true, Order = -1, Color = Color.Of(0xFFF0A8) };
        return new("haste") { Components = { streaks, new ActiveSkillSpeedFx(streaks) } };
    }

    protected override void Begin() => share = 0;

    protected override void Live()
    {
        share = Math.Clamp(share + (Swarm.SwarmAtTarget ? -1 : 1) * Time.Delta / SecondsToShow, 0, 1);
        var radius = Swarm.GetRadius();
        Object.LocalAngle = Swarm.FacingAngle;
        Object.LocalPosition = Object.Forward * -radius;
        var size = Width * 2 * radius / streaks.Picture!.Size.X;
        var length = 1 + Sway * Time.Wave(Time.Now, Pace * MathF.Tau);
        streaks.Stretch = new(size, (0.5f + 1.1f * size) * length * share);
        streaks.Alpha = FullAlpha * share * Alpha;
    }
}
