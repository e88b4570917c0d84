using System.Numerics;

namespace Skirmora.Engine;

/// <summary>An element that responds to presses, and to keys while it has the focus (<see cref="Input.Focus"/>).</summary>
public abstract class Control : Image
{
    const float RingRoom = 20;

    Image? ring;

    protected Control() => TakesPresses = true;

    protected Control(string picture) : base(picture) => TakesPresses = true;

    /// <summary>Raised when the player has changed or clicked a control, so that a sound can be played.</summary>
    public static Signal<Control> OnUsed { get; } = new();

    /// <summary>If false, the control doesn't respond, but still blocks presses on whatever is below it.</summary>
    public virtual bool IsUsable { get; set; } = true;

    /// <summary>Whether the mouse is over the control.</summary>
    internal virtual bool IsPointedAt { get; set; }

    /// <summary>Whether to draw a ring around the control, to show that Tab has moved the focus to it.</summary>
    internal bool HasRing
    {
        set
        {
            ring?.Destroy();
            ring = value ? new("focus") { Stretch = Vector2.One, Size = new(RingRoom) } : null;
            if (ring != null)
                Children.Add(ring);
        }
    }

    /// <summary>Whether the control keeps the focus when the player presses elsewhere.</summary>
    public virtual bool KeepsFocus { get; init; }

    /// <summary>False while something covers the control, such as a window that has opened since Tab reached it.</summary>
    internal virtual bool HearsKeys => KeyWays.IsInReach(this);

    internal abstract void Press(Vector2 pixel);
    internal abstract void Follow(Vector2 pixel);

    /// <summary>Called when the press on the control is released.</summary>
    internal abstract void Release();

    /// <summary>Called when the player turns out to be scrolling the list around the control, not pressing the control.</summary>
    internal virtual void GiveUp() { }

    /// <summary>Handles a key. Returns false if the control doesn't use it; the key then does what it usually does.</summary>
    internal abstract bool Take(Key key);

    internal virtual void Take(string text) { }

    private protected Vector2 ToPoint(Vector2 pixel) => GetInParents<Canvas>()!.ToPoint(pixel);

    private protected void Tell(Action? action)
    {
        try
        {
            action?.Invoke();
        }
        catch (Exception error)
        {
            Log.Error($"{GetType().Name} '{Name}': {error}");
        }
    }

    private protected void Tell<T>(Action<T>? action, T news) => Tell(action == null ? null : () => action(news));
}
