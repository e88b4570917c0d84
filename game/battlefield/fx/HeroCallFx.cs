namespace Skirmora.FX;

/// <summary>Lets a hero's face rise over his army, on a disc of its colour.</summary>
public sealed class HeroCallFx(Sprite disc, Sprite face) : Component
{
    const float Seconds = 2.4f;

    /// <summary>How high over the ground it appears, and how far it rises, in units.</summary>
    const float Height = 5, Way = 3;

    const float SecondsToCome = 0.3f, Size = 0.9f;

    /// <summary>Also when the army has fallen meanwhile.</summary>
    Action Free => field ??= () => FXPool.Instance?.FreePooledObject(Object);

    public void Rise(Picture picture, Color color)
    {
        (face.Picture, disc.Color) = (picture, color);
        Object.Tween(this, 0, Size, SecondsToCome, static (call, size) => call.Grow(size)).Eased(Ease.OutBack);
        Object.Tween(this, 0, 1, Seconds, static (call, share) => call.Show(share)).Eased(Ease.Linear);
        After(Seconds, Free);
    }

    void Grow(float size) => disc.Stretch = face.Stretch = new(size);

    void Show(float share)
    {
        Object.LocalPosition = new(0, Height + Way * share, 0);
        disc.Alpha = face.Alpha = Math.Min(1, 4 * (1 - share));
    }
}
