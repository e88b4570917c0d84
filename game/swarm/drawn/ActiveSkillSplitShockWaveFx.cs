namespace Skirmora.SwarmLogic;

/// <summary>The shock wave of a splitting swarm. It is as large as the area in which it slows down enemies.</summary>
public sealed class ActiveSkillSplitShockWaveFx(Ring ring, Particles dust) : SwarmEffect
{
    const float Duration = 0.5f;

    const float Width = 1.6f;

    float time, from, to;

    public override bool IsOver => time > Duration && !dust.IsAlive;

    public static SceneObject Build()
    {
        var ring = new Ring { Width = Width, Order = 1 };
        var dust = new Particles(new("effect/dust")
        {
            Rate = 90,
            Duration = 0.25f,
            Life = new(0.3f, 0.6f),
            Radius = 1,
            Speed = new(0.3f, 0.6f),
            Size = new(0.6f, 1.1f),
            KeepsSize = true,
        });
        return new("shock wave") { Components = { ring, new ActiveSkillSplitShockWaveFx(ring, dust) }, Children = { new("dust") { Components = { dust } } } };
    }

    /// <param name="colliderScale">How far the wave reaches ahead of the swarm, in units.</param>
    public void Init(float swarmRadius, float colliderScale)
    {
        var (shift, radius) = SwarmSplitShockWaveCollider.AreaOf(swarmRadius, colliderScale);
        (time, from, to) = (0, swarmRadius, radius);
        Object.LocalPosition = Swarm.SwarmDirection * shift;
        dust.Object.LocalScale = new(swarmRadius);
        dust.Restart();
        Live();
    }

    protected override void Live()
    {
        time += Time.Delta;
        var share = Math.Min(1, time / Duration);
        ring.Radius = float.Lerp(from, to, Ease.OutQuad(share));
        ring.Color = Color.White.WithAlpha(Alpha * (1 - share * share));
    }
}
