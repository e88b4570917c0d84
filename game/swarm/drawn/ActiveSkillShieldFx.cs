namespace Skirmora.SwarmLogic;

/// <summary>Shields that circle a swarm, one for each that it has left. When one is lost, it flashes and crumbles.</summary>
public sealed class ActiveSkillShieldFx(Sprite[] shields) : SwarmEffect
{
    const float DegreesPerSecond = 20;

    /// <summary>The distance from the swarm's edge, and the height above the ground.</summary>
    const float Distance = 1.6f, Height = 1.4f;

    const float GrowTime = 0.35f, CrumbleTime = 0.6f;

    /// <summary>Rate, per second, at which the other shields close the gap after one is lost.</summary>
    const float Haste = 4;

    readonly float[] places = new float[shields.Length];
    float turn, radius;
    int count;

    public override bool IsOver => Swarm.ShieldCount == 0 && count == 0 && !Array.Exists(shields, static shield => shield.Object.IsActiveSelf);

    public static SceneObject Build()
    {
        var shields = new Sprite[3];
        var effect = new SceneObject("shields");
        for (var i = 0; i < shields.Length; i++)
        {
            shields[i] = new("attack/shield");
            effect.Children.Add(new SceneObject("shield") { LocalPosition = new(4 * i - 4, 0, 0), Components = { shields[i] } });
        }
        effect.Components.Add(new ActiveSkillShieldFx(shields));
        return effect;
    }

    protected override void Begin()
    {
        (count, radius) = (0, Swarm.GetRadius());
        foreach (var shield in shields)
        {
            shield.Object.StopTweens();
            shield.Object.IsActiveSelf = false;
        }
    }

    protected override void Live()
    {
        var wanted = Math.Min(Swarm.ShieldCount, shields.Length);
        while (count < wanted)
            Raise(count++);
        while (count > wanted)
            Lose(--count);
        turn += DegreesPerSecond * Time.Delta;
        var share = Math.Min(1, Haste * Time.Delta);
        radius = float.Lerp(radius, Swarm.GetRadius(), share);
        for (var i = 0; i < shields.Length; i++)
        {
            if (i < count)
                places[i] = float.Lerp(places[i], 360f * i / count, share);
            else if (shields[i].Dissolved >= 1)
                shields[i].Object.IsActiveSelf = false;
            shields[i].Object.LocalPosition = Helpers.PolarToCartVec3(places[i] + turn, radius + Distance) with { Y = Height };
            shields[i].Alpha = Alpha;
        }
    }

    void Raise(int index)
    {
        var shield = shields[index];
        shield.Object.StopTweens();
        shield.Object.IsActiveSelf = true;
        (shield.Dissolved, shield.Flash, shield.Object.LocalScale) = (0, Color.Clear, Vector3.Zero);
        shield.Object.ScaleTo(1, GrowTime).Eased(Ease.OutBack);
        places[index] = 360f * index / Math.Min(Swarm.ShieldCount, shields.Length);
    }

    void Lose(int index)
    {
        var shield = shields[index];
        shield.Object.StopTweens();
        shield.Object.LocalScale = Vector3.One;
        shield.Object.ScaleTo(1.6f, CrumbleTime);
        shield.Object.Tween(shield, 0, 1, CrumbleTime, static (shield, share) => (shield.Dissolved, shield.Flash) = (share, Color.White.WithAlpha(1 - share)));
    }
}
