namespace Skirmora;

/// <summary>Shows on the ground where the last order led.</summary>
public sealed class TapMarker : SceneObject
{
    const float AppearTime = 0.25f;
    const float FadeDelay = 0.7f;

    readonly Sprite sprite;
    readonly float size;

    public TapMarker(string picture, float size) : base("tap marker")
    {
        this.size = size;
        sprite = new(picture) { Lies = true, Order = 1 };
        IsActiveSelf = false;
        Components.Add(sprite);
    }

    public void Show(Vector3 point, Color color)
    {
        Position = point;
        IsActiveSelf = true;
        this.StopTweens();
        LocalScale = new(2 * size);
        sprite.Color = color;
        this.ScaleTo(size, AppearTime).Eased(Ease.OutBack);
        sprite.FadeTo(0, AppearTime).After(FadeDelay);
    }
}
