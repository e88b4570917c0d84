/*
 * While the widget is active, a routine flips IsDown in an endless loop, and IsTapping starts and
 * stops that routine. Neither property has a flag of its own: they read the ring's visibility and
 * whether a routine is held.
 */
namespace Skirmora.UI;

/// <summary>A finger that keeps tapping where the player should tap.</summary>
public sealed class UiPointerTapAnimation : Widget
{
    const float DownTime = 0.5f, IdleTime = 1.2f;

    readonly Image hand = new("hand") { IsFigure = true };
    readonly Image ring = new("ring") { Size = new(90, 90), IsActiveSelf = false };
    Routine? animate;

    /// <summary>Whether the finger is touching the screen.</summary>
    public bool IsDown
    {
        get => ring.IsActiveSelf;
        set
        {
            ring.IsActiveSelf = value;
            hand.LocalScale = new(value ? 0.88f : 1);
        }
    }

    public bool IsTapping
    {
        get => animate != null;
        set
        {
            // Setting the same value again leaves a running routine and its rhythm alone.
            if (value == IsTapping)
                return;
            StopAll();
            animate = value ? Run(Tap()) : null;
            // Lifts the finger when tapping stops, as the routine may have been halted in
            // mid-touch.
            IsDown &= value;
        }
    }

    protected override Element Compose() => new("pointer") { Children = { ring, hand } };

    protected override void Activated() => IsTapping = true;
    protected override void Deactivated() => IsTapping = false;

    [Unused] public void ToggleTapping() => IsTapping = !IsTapping;

    /// <summary>
    /// One cycle lasts 0.5 + 1.2 = 1.7 seconds.
    /// </summary>
    IEnumerator<Wait> Tap()
    {
        while (true)
        {
            IsDown = true;
            yield return Wait.Seconds(DownTime);
            IsDown = false;
            yield return Wait.Seconds(IdleTime);
        }
    }
}
