namespace Skirmora.UI;

/// <summary>Vikings of all colours running across the screen, over and over.</summary>
sealed class Marchers : Element
{
    const float Spacing = 150, FramesPerSecond = 14, Speed = 210;

    static readonly string[] Figures =
    [
        "soldier/red", "soldier/yellow", "hero/nurgrim", "soldier/blue", "soldier/purple", "soldier/green", "hero/mjolnar", "soldier/orange",
        "soldier/cyan",
    ];

    readonly List<(Image Image, Picture[] Run)> runners = [];

    public Marchers()
    {
        Stretch = Vector2.UnitX;
        foreach (var figure in Figures)
        {
            var runner = new Image { IsFigure = true, Anchor = Spot.Left, LocalScale = new(figure.StartsWith("hero") ? 1.9f : 2) };
            runners.Add((runner, Pictures.Frames($"{figure}/run/right")));
            Children.Add(runner);
        }
    }

    /// <summary>Moves the vikings from one edge of the screen to the other.</summary>
    public override void Arrange()
    {
        var time = Time.Real;
        var round = Math.Max(Extent.X + 2 * Spacing, runners.Count * Spacing);
        for (var i = 0; i < runners.Count; i++)
        {
            var (image, run) = runners[i];
            image.Place = new((float)((time * Speed + i * Spacing) % round) - Spacing, 0);
            image.Picture = run[(int)(time * FramesPerSecond + i * 3) % run.Length];
        }
    }
}
