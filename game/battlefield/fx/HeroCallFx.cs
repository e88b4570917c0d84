namespace Skirmora.FX;

/// <summary>
/// Makes a hero's face rise beside his army, on a disc in the army's colour. Above the army, the face would hide soldiers, and the army's label would
/// hide the face.
/// </summary>
public sealed class HeroCallFx(Sprite disc, Sprite face) : Component
{
    const float Seconds = 2.4f;

    /// <summary>How far the face rises, and how far its middle is from the army's edge, in units.</summary>
    const float Way = 3, Distance = 3.5f;

    const float SecondsToCome = 0.3f, Size = 0.9f;

    float side;

    /// <summary>Returns the effect to the pool, even if the army has fallen in the meantime.</summary>
    Action Free => field ??= () => FXPool.Instance?.FreePooledObject(Object);

    /// <param name="radius">The radius of the army around the object's parent.</param>
    public void Rise(Picture picture, Color color, float radius)
    {
        (face.Picture, disc.Color) = (picture, color);
        // The face is on the right of the army, unless it would be off the screen there.
        var right = radius + Distance;
        side = Camera.Main?.Sees(Object.Parent!.Position + right * Vector3.UnitX) == false ? -right : right;
        Object.Tween(this, 0, Size, SecondsToCome, static (call, size) => call.Grow(size)).Eased(Ease.OutBack);
        Object.Tween(this, 0, 1, Seconds, static (call, share) => call.Show(share)).Eased(Ease.Linear);
        After(Seconds, Free);
    }

    void Grow(float size) => disc.Stretch = face.Stretch = new(size);

    void Show(float share)
    {
        Object.LocalPosition = new(side, Way * share, 0);
        disc.Alpha = face.Alpha = Math.Min(1, 4 * (1 - share));
    }
}
