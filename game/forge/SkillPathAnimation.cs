namespace Skirmora.UI;

/// <summary>Makes lights fly from a new upgrade or skill to the axes of the radar chart that it improves.</summary>
public sealed class SkillPathAnimation : Widget
{
    public const float Seconds = 1.5f;

    const int Sparks = 6;
    const float Beat = 0.06f;

    /// <summary>Raised when the last light has arrived.</summary>
    public static Signal OnAnimationFlowFinished { get; } = new();

    protected override Element Compose() => new("lights") { Stretch = Vector2.One };

    protected override void Activated() => Hear(UISkillPentagon.OnAnimationFlowStarted, HandleOnAnimationFlowStarted);

    protected override void Deactivated()
    {
        CancelAll();
        foreach (var light in Element.Children)
            light.Destroy();
    }

    void HandleOnAnimationFlowStarted(ArmyUpgradeCategory category, Vector3 startPoint, IReadOnlyList<Vector3> endPoints)
    {
        var color = category switch
        {
            ArmyUpgradeCategory.Combat => Color.Of(0xFF6A4A),
            ArmyUpgradeCategory.ArmySkill => Color.Of(0xFFD84A),
            _ => Color.Of(0x5AC8FF),
        };
        foreach (var end in endPoints)
            for (var i = 0; i < Sparks; i++)
                Fly(color, startPoint, end, i);
        After(Seconds, OnAnimationFlowFinished.Raise);
    }

    /// <summary>
    /// Makes one light fly in an arc. The lights follow each other closely, and the later ones are smaller, so that they look like a tail.
    /// </summary>
    void Fly(Color color, Vector3 startPoint, Vector3 endPoint, int number)
    {
        var light = new Image("shine") { Color = color, Size = new(96 - 11 * number), Alpha = 0 };
        Element.Children.Add(light);
        light.Position = startPoint;
        light.FadeTo(1, 0.1f).After(number * Beat);
        light.MoveInBow(endPoint, Seconds - Sparks * Beat, bow: -0.25f)
            .Eased(Ease.InOutSine).After(number * Beat).OnEnd(() => light.Destroy());
    }
}
