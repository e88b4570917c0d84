namespace Skirmora.Engine.Tests;

public class EaseTests
{
    /// <summary>Each ease with its values after a fifth and four fifths of the time.</summary>
    public static TheoryData<string, Func<float, float>, float, float> Eases => new()
    {
        { nameof(Ease.Linear), Ease.Linear, 0.2f, 0.8f },
        { nameof(Ease.InSine), Ease.InSine, 0.048943f, 0.69098f },
        { nameof(Ease.OutSine), Ease.OutSine, 0.30902f, 0.95106f },
        { nameof(Ease.InOutSine), Ease.InOutSine, 0.095492f, 0.90451f },
        { nameof(Ease.InQuad), Ease.InQuad, 0.04f, 0.64f },
        { nameof(Ease.OutQuad), Ease.OutQuad, 0.36f, 0.96f },
        { nameof(Ease.InOutQuad), Ease.InOutQuad, 0.08f, 0.92f },
        { nameof(Ease.InQuint), Ease.InQuint, 0.00032f, 0.32768f },
        { nameof(Ease.OutQuint), Ease.OutQuint, 0.67232f, 0.99968f },
        { nameof(Ease.InOutQuint), Ease.InOutQuint, 0.00512f, 0.99488f },
        { nameof(Ease.InExpo), Ease.InExpo, 0.0039062f, 0.25f },
        { nameof(Ease.OutExpo), Ease.OutExpo, 0.75f, 0.99609f },
        { nameof(Ease.InOutExpo), Ease.InOutExpo, 0.0078125f, 0.99219f },
        { nameof(Ease.InBack), Ease.InBack, -0.046451f, 0.2942f },
        { nameof(Ease.OutBack), Ease.OutBack, 0.7058f, 1.0465f },
        { nameof(Ease.InOutBack), Ease.InOutBack, -0.092556f, 1.0926f },
        { nameof(Ease.InBounce), Ease.InBounce, 0.06f, 0.6975f },
        { nameof(Ease.OutBounce), Ease.OutBounce, 0.3025f, 0.94f },
        { nameof(Ease.InOutBounce), Ease.InOutBounce, 0.11375f, 0.88625f },
    };

    [Theory, MemberData(nameof(Eases))]
    public void EveryEaseKeepsItsCourse(string name, Func<float, float> ease, float early, float late)
    {
        Assert.True(ease(0) == 0 && ease(1) == 1, $"{name} runs from {ease(0)} to {ease(1)}");
        Assert.Equal(early, ease(0.2f), 1e-4f);
        Assert.Equal(late, ease(0.8f), 1e-4f);
    }
}
