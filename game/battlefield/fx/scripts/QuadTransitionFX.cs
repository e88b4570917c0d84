namespace Skirmora.FX;

/// <summary>The animation of a picture that appears in a white flash, takes on its colours, and crumbles.</summary>
/// <param name="quad">An object with a sprite.</param>
public sealed class QuadTransitionFX(SceneObject quad, bool isLooping = false, float timeScale = 1)
{
    readonly Sprite sprite = quad.Get<Sprite>()!;

    // In seconds: how long the picture takes to appear, how long it then stays, how long it takes to crumble, and how long the white flash takes to
    // fade. The flash starts to fade halfway through the time for which the picture stays.
    public float FadeInDuration { get; init; } = 0.4f;
    public float FadeOffsetDuration { get; init; }
    public float FadeOutDuration { get; init; } = 1;
    public float FadeTransitionDuration { get; init; } = 0.2f;

    /// <summary>How many seconds the animation has been playing.</summary>
    public float LifeTime { get; set; }

    public float Duration => FadeInDuration + FadeOffsetDuration + FadeOutDuration;

    [Unused] public Vector3 Position { get => quad.Position; set => quad.Position = value; }

    /// <summary>Turns the picture to this angle, in degrees.</summary>
    [Unused] public void SetRotation(float angle) => sprite.Roll = angle;

    /// <summary>Advances the animation by one frame. Returns true when it is over.</summary>
    public bool Update()
    {
        LifeTime += Time.Delta * timeScale;
        if (LifeTime > Duration)
        {
            if (isLooping)
                LifeTime = 0;
            return true;
        }
        Show();
        return false;
    }

    void Show()
    {
        var end = FadeInDuration + FadeOffsetDuration;
        var transition = Math.Clamp((LifeTime - FadeInDuration - FadeOffsetDuration / 2) / FadeTransitionDuration, 0, 1);
        sprite.Alpha = Math.Min(1, LifeTime / FadeInDuration);
        sprite.Dissolved = Math.Clamp((LifeTime - end) / FadeOutDuration, 0, 1);
        sprite.Flash = Color.White.WithAlpha(0.8f * (1 - transition));
    }
}
