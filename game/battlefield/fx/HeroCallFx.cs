namespace Skirmora.FX;

/// <summary>Lets a hero's face rise over his army, on a disc of its colour.</summary>
public sealed class HeroCallFx(Sprite disc, Sprite face) : Component
{
    public const float Seconds = 2.4f;

    /// <summary>How high over the ground it appears, and how far it rises, in units.</summary>
    const float Height = 5, Way = 3;

    const float SecondsToCome = 0.3f, Size = 0.9f;

    public void Rise(Picture picture, Color color)
    {
        (face.Picture, disc.Color) = (picture, color);
        Object.Tween(0, 1, SecondsToCome, share => disc.Stretch = face.Stretch = new(share * Size)).Eased(Ease.OutBack);
        Object.Tween(0, 1, Seconds, share =>
        {
            Object.LocalPosition = new(0, Height + Way * share, 0);
            disc.Alpha = face.Alpha = Math.Min(1, 4 * (1 - share));
        }).Eased(Ease.Linear);
    }
}
