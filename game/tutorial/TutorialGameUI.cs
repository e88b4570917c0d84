namespace Skirmora.UI;

/// <summary>Adds black bars above and below the opening scene, as in a film.</summary>
public sealed class TutorialGameUI : Widget
{
    const float Height = 96, Seconds = 0.5f;

    readonly Image cutsceneTopImage = Bar(Spot.Top), cutsceneBottomImage = Bar(Spot.Bottom);

    static Image Bar(Vector2 edge) => new() { Anchor = edge, Stretch = Vector2.UnitX, Size = new(0, Height), Color = Color.Black, Alpha = 0 };

    protected override Element Compose() => new("film") { Stretch = Vector2.One, Children = { cutsceneTopImage, cutsceneBottomImage } };

    protected override void Activated()
    {
        Hear(TutorialController.OnCurrentTutorialStepChanged, Show);
        Show(TutorialController.Step);
    }

    void Show(int step)
    {
        foreach (var bar in (Image[])[cutsceneTopImage, cutsceneBottomImage])
            bar.FadeTo(step < 2 ? 1 : 0, Seconds);
    }
}
