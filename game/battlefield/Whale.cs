namespace Skirmora.Environments;

/// <summary>Shows a whale from time to time: it surfaces near its position on the map, blows, swims on, and dives with its tail in the air.</summary>
public sealed class Whale : Component, IFrame
{
    /// <summary>In seconds: how long it swims, how long its tail stays up, and how long the whale or its tail takes to appear or disappear.</summary>
    const float Swim = 8, Tail = 3, Rise = 0.9f;

    /// <summary>How many seconds it stays under water.</summary>
    const float ShortestDive = 5, LongestDive = 16;

    /// <summary>Its speed in units per second, and how far the middle of its path may be from its position on the map.</summary>
    const float Speed = 1.7f, Range = 4;

    static readonly Burst Blow = new("effect/steam")
    {
        Rate = 16,
        Duration = 0.9f,
        Life = new(0.5f, 0.9f),
        Radius = 0.2f,
        Speed = new(0.2f, 1.2f),
        Rise = new(8, 11),
        Gravity = 9,
        Size = new(0.4f, 0.8f),
    };

    readonly Picture[] pictures = Pictures.Frames("whale");
    readonly SceneObject blow = new("blow") { IsActiveSelf = false, Components = { new Particles(Blow) } };
    Sprite body = null!;
    Vector3 home;

    /// <summary>Seconds since it last surfaced; negative while it is diving.</summary>
    float time = -Dice.Effects.Float(0, LongestDive);

    Vector3 Way => new(body.IsMirrored ? -Speed : Speed, 0, 0);

    protected override void Created()
    {
        (body, home) = (Object.Get<Sprite>()!, Object.LocalPosition);
        Object.Children.Add(blow);
        body.Picture = null;
    }

    void IFrame.Frame()
    {
        var before = time;
        time += Time.Delta;
        if (before < 0 && time >= 0)
            ComeUp();
        else if (time > Swim + Tail)
            time = -Dice.Effects.Float(ShortestDive, LongestDive);
        var (since, left) = time < Swim ? (time, Swim - time) : (time - Swim, Swim + Tail - time);
        body.Picture = time < 0 ? null : pictures[time < Swim ? 0 : 1];
        body.Stretch = new(1, Math.Clamp(Math.Min(since, left) / Rise, 0, 1));
        blow.IsActiveSelf = time is > 1.4f and < Swim;
        if (time is > 0 and < Swim)
            Object.LocalPosition += Way * Time.Delta;
    }

    void ComeUp()
    {
        body.IsMirrored = Dice.Effects.Chance(0.5f);
        Object.LocalPosition = home - Way * (Swim / 2) + Helpers.Vector2ToVector3(Dice.Effects.InCircle(Range));
        blow.LocalPosition = new(body.IsMirrored ? -2.2f : 2.2f, 2.6f, -0.1f);
    }
}
