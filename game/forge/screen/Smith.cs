namespace Skirmora.UI;

/// <summary>A small animation of the smith at his anvil.</summary>
sealed class Smith : Widget
{
    const float FramesPerSecond = 5;

    /// <summary>The frames of the animation: he rests, lifts the hammer, and strikes.</summary>
    static readonly int[] Strokes = [0, 0, 1, 1, 2, 3, 3];

    readonly Image smith = Figure(new(-170, 45)), blade = Figure(new(0, 146)), anvil = Figure(new(0, 128));

    static Image Figure(Vector2 place) => new() { IsFigure = true, Size = Vector2.Zero, Place = place };

    protected override Element Compose()
    {
        var frames = Pictures.Frames("cutscene/smith");
        (smith.Picture, anvil.Picture, blade.Picture) = (frames[0], Pictures.Find("cutscene/anvil"), Pictures.Find("cutscene/blade/hot"));
        return new("smith") { Children = { smith, anvil, blade } };
    }

    protected override void Activated()
    {
        var frames = Pictures.Frames("cutscene/smith");
        smith.Play([.. Strokes.Select(frame => frames[frame])], FramesPerSecond).Repeat();
    }

    protected override void Deactivated() => smith.StopTweens();
}
