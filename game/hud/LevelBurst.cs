namespace Skirmora.UI;

/// <summary>Rays and stars that burst out from behind a badge.</summary>
public sealed class LevelBurst : Element
{
    const int Stars = 7;

    /// <summary>How far the stars fly from the middle of the badge, and how long the rays are, in units.</summary>
    const float Way = 120, Reach = 150;

    const float Seconds = 0.8f;

    readonly Image rays = new("shine") { Size = new(2 * Reach, 2 * Reach) };
    readonly Image[] stars = new Image[Stars];

    Action Hide => field ??= () => IsActiveSelf = false;

    public LevelBurst()
    {
        IsActiveSelf = false;
        Children.Add(rays);
        for (var i = 0; i < Stars; i++)
            Children.Add(stars[i] = new("star/full") { Size = new(40, 40) });
    }

    public void Play()
    {
        this.StopTweens();
        IsActiveSelf = true;
        this.Tween(this, 0, 1, Seconds, static (burst, time) => burst.Show(time)).Eased(Ease.Linear).OnEnd(Hide);
    }

    void Show(float time)
    {
        var (way, left) = (Ease.OutQuint(time), 1 - time * time);
        (rays.LocalScale, rays.LocalAngle, rays.Alpha) = (new(way), 60 * time, left);
        for (var i = 0; i < Stars; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Stars);
            stars[i].Place = Way * way * new Vector2(sin, cos);
            (stars[i].LocalScale, stars[i].LocalAngle) = (new(left), 180 * time);
        }
    }
}
