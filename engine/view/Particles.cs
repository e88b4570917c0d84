using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Plays a burst of particles, which starts over whenever this component is switched on.</summary>
public sealed class Particles(Burst burst) : Visual, IFrame
{
    readonly Color endColor = burst.EndColor ?? burst.Color.WithAlpha(0);
    readonly Picture[] pictures = Engine.Pictures.Frames(burst.Pictures);
    readonly Particle[] particles = new Particle[burst.Most];
    int count;
    float due;
    float played;

    public Burst Burst => burst;

    /// <summary>The particles in flight.</summary>
    public ReadOnlySpan<Particle> Flying => particles.AsSpan(0, count);

    /// <summary>Whether new particles still appear.</summary>
    public bool IsEmitting { get; private set; }

    /// <summary>Whether any particles are in flight or still to come.</summary>
    public bool IsAlive => IsEmitting || count > 0;

    /// <summary>Stops making particles; those in flight finish their path.</summary>
    public void StopEmitting() => IsEmitting = false;

    /// <summary>Starts over, while particles in flight finish their path.</summary>
    public void Restart()
    {
        (due, played) = (0, 0);
        IsEmitting = true;
        Add(burst.Count);
    }

    /// <summary>The picture that a particle shows at this age.</summary>
    public Picture PictureAt(float age) => pictures[Math.Min((int)(age * pictures.Length), pictures.Length - 1)];

    /// <summary>The colour of a particle at this age.</summary>
    public Color ColorAt(float age) => Color.Lerp(burst.Color, endColor, age);

    protected internal override void Activated()
    {
        base.Activated();
        count = 0;
        Restart();
    }

    public void Frame()
    {
        for (var i = count - 1; i >= 0; i--)
            if (!Advance(ref particles[i], Time.Delta))
                particles[i] = particles[--count];
        if (IsEmitting)
            Emit(Time.Delta);
    }

    void Emit(float seconds)
    {
        played += seconds;
        due += burst.Rate * seconds;
        Add((int)due);
        due -= (int)due;
        if (played < burst.Duration)
            return;
        IsEmitting = burst.Loops;
        if (!burst.Loops)
            return;
        played -= burst.Duration;
        Add(burst.Count);
    }

    void Add(int added)
    {
        for (var i = 0; i < added && count < particles.Length; i++)
            particles[count++] = New();
    }

    Particle New()
    {
        var scale = Object.Scale.X;
        var angle = float.DegreesToRadians(Object.Angle + Dice.Effects.Float(-burst.Width, burst.Width));
        var outward = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle));
        var away = outward * burst.Radius * MathF.Sqrt(Dice.Effects.Float());
        var size = burst.Size.Draw() * (burst.KeepsSize ? 1 : scale);
        return new()
        {
            Position = Object.Position + (away + Vector3.UnitY * burst.Height.Draw()) * scale,
            Velocity = (outward * burst.Speed.Draw() + Vector3.UnitY * burst.Rise.Draw()) * scale,
            Life = burst.Life.Draw(),
            Size = size,
            FirstSize = size,
            Roll = burst.Roll.Draw(),
            Spin = burst.Spin.Draw(),
        };
    }

    bool Advance(ref Particle particle, float seconds)
    {
        particle.Age += seconds / particle.Life;
        particle.Velocity.Y -= burst.Gravity * seconds;
        particle.Velocity *= Math.Max(0, 1 - burst.Drag * seconds);
        var position = particle.Position + particle.Velocity * seconds;
        if (position.Y < 0 && burst.Gravity > 0)
        {
            position.Y = 0;
            (particle.Velocity, particle.Spin) = (default, 0);
        }
        particle.Position = position;
        particle.Roll += particle.Spin * seconds;
        particle.Size = particle.FirstSize * float.Lerp(1, burst.EndSize, particle.Age);
        return particle.Age < 1;
    }

    /// <summary>The entire area the burst can reach, so that the whole burst is shown or culled at once.</summary>
    private protected override ViewArea Measure(Vector2 point)
    {
        var picture = pictures[0].Size.Length() * burst.Size.To * Math.Max(1, burst.EndSize);
        var away = burst.Radius + burst.Speed.To * burst.Life.To + picture;
        var up = burst.Height.To + Math.Max(0, burst.Rise.To) * burst.Life.To;
        return ViewArea.Around(point, new Vector2(away, away + up) * (2 * Object.Scale.X));
    }
}
