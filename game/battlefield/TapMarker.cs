namespace Skirmora;

/// <summary>Shows the last order on the ground: an arrow in the direction in which the army runs, or the point where it gathers.</summary>
public sealed class TapMarker : SceneObject
{
    const float BounceTime = 0.4f;
    const float FadeTime = 0.25f;
    const float FadeDelay = 0.7f;

    /// <summary>How far an arrow flies while it is visible.</summary>
    const float Way = 4;

    readonly Sprite sprite;
    readonly float size;

    public TapMarker(string picture, float size) : base("tap marker")
    {
        this.size = size;
        sprite = new(picture) { Lies = true, Order = 1 };
        IsActiveSelf = false;
        Components.Add(sprite);
    }

    public void Show(Vector3 point)
    {
        Position = point;
        IsActiveSelf = true;
        this.StopTweens();
        LocalScale = new(2 * size);
        sprite.Alpha = 1;
        this.ScaleTo(size, BounceTime).Eased(Ease.OutBounce);
        sprite.FadeTo(0, FadeTime).After(FadeDelay);
    }

    /// <summary>Shows the marker at a point and makes it fly in a direction.</summary>
    public void Show(Vector3 point, Vector3 direction)
    {
        Show(point);
        LocalAngle = direction.Angle();
        this.MoveTo(LocalPosition + Way * direction, FadeTime + FadeDelay).Eased(Ease.OutSine);
    }
}
