namespace Skirmora.UI;

/// <summary>A short scene that fills the screen between two black bars.</summary>
abstract class Cutscene : Element
{
    const float BarHeight = 84;

    readonly Image[] bars = [Bar(Spot.Top), Bar(Spot.Bottom)];

    /// <summary>All that is seen between the bars.</summary>
    protected Element Stage { get; } = new TallStage(1.5f) { Stretch = Vector2.One };

    protected Cutscene()
    {
        Stretch = Vector2.One;
        TakesPresses = true;
    }

    static Image Bar(Vector2 side) => new() { Anchor = side, Stretch = Vector2.UnitX, Size = new(0, BarHeight), Color = Color.Black };

    /// <summary>Puts the stage over what fills the screen behind it.</summary>
    protected void Build(params Element[] background)
    {
        foreach (var part in background)
            Children.Add(part);
        Children.Add(Stage);
        foreach (var bar in bars)
            Children.Add(bar);
    }

    public void Begin()
    {
        IsActiveSelf = true;
        Alpha = 0;
        this.FadeTo(1, 0.2f);
        Play();
    }

    public void End()
    {
        this.StopTweens();
        IsActiveSelf = false;
    }

    /// <summary>Sets everything to its start and lets it run. What runs belongs to this element, so that it ends with the scene.</summary>
    protected abstract void Play();
}
