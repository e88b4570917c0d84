using System.Numerics;

namespace Skirmora.Engine;

/// <summary>What a click can cost the player. Money is whatever doesn't come back.</summary>
public enum Cost { Nothing, Time, Money }

/// <summary>A picture that can be clicked.</summary>
public class Button : Control
{
    /// <summary>How far outside the button a finger may slip and still hold it, in units.</summary>
    const float Slip = 16;

    /// <summary>How much a button grows under the mouse, and how many seconds that takes.</summary>
    const float Growth = 0.03f, SecondsToNotice = 0.08f;

    static readonly Vector2 Depth = new(0, -6);

    Picture? pointed, pressed, disabled;
    string look = "";
    Tween? noticing;

    /// <summary>A button with the same picture in all its states.</summary>
    public Button() { }

    /// <summary>A button with the pictures LOOK/normal, LOOK/pointed, LOOK/pressed and LOOK/disabled.</summary>
    public Button(string look) => Wear(look);

    /// <summary>Switches to the pictures of another look.</summary>
    public void Wear(string look)
    {
        if (this.look == look)
            return;
        this.look = look;
        Picture = Pictures.Find($"{look}/normal");
        pointed = Pictures.Find($"{look}/pointed");
        pressed = Pictures.Find($"{look}/pressed");
        disabled = Pictures.Find($"{look}/disabled");
    }

    /// <summary>Called when a press on the button is released on it.</summary>
    public Action? OnClick { get; set; }

    /// <summary>Called when a finger or the mouse goes down on the button.</summary>
    public Action? OnPress { get; set; }

    /// <summary>Called when the finger or mouse that pressed the button is released, wherever it is by then.</summary>
    public Action? OnRelease { get; set; }

    /// <summary>Called with true when the mouse reaches the button, and with false when it leaves.</summary>
    public Action<bool>? OnPointed { get; set; }

    /// <summary>Set if the click handler plays its own sound.</summary>
    public bool HasOwnSound { get; init; }

    /// <summary>Whether Enter presses the button, wherever the focus is, as long as it could be clicked.</summary>
    public bool Confirms { get; init; }

    /// <summary>What a click by mistake would cost the player. If anything, the second press of a double click does nothing.</summary>
    public Cost Cost { get; init; }

    /// <summary>Whether the finger or mouse that pressed the button is still on it.</summary>
    public bool IsHeld
    {
        get;
        private set => Move(ref field, value);
    }

    internal override bool IsPointedAt
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnPointed?.Invoke(value);
            noticing?.Stop();
            noticing = this.Tween(() => Notice, value ? 1 : 0, SecondsToNotice, float.Lerp, notice => Notice = notice).InRealTime();
        }
    }

    /// <summary>Makes the button look disabled, though it can still be clicked.</summary>
    public bool IsDimmed { get; set; }

    /// <summary>Makes it look as if the mouse were over it, because the arrow keys have reached it.</summary>
    internal bool IsMarked { get; set; }

    /// <summary>How far the button has grown under the mouse, from 0 (normal size) to 1 (largest size).</summary>
    float Notice
    {
        get;
        set => Move(ref field, value);
    }

    public override Picture? Look =>
        (!IsUsable || IsDimmed || Input.Aim.HoldsBack(this) ? disabled : IsHeld ? pressed : IsPointedAt || IsMarked ? pointed : null) ?? Picture;

    // The picture of a pressed button is already drawn lower, so only the elements on it have to move down. Any other button moves down as a whole.
    private protected override Vector2 Give => IsHeld && pressed != null ? Depth : Vector2.Zero;
    private protected override Placement Base
    {
        get
        {
            var size = 1 + Growth * Notice;
            var sunk = IsHeld && pressed == null ? Lay(Depth) : Vector3.Zero;
            // The button grows around its middle.
            return base.Base.Place(new(sunk + LocalPosition * (1 - size), 0, new(size)));
        }
    }

    internal bool Covers(Vector2 pixel) => Contains(ToPoint(pixel));

    internal override void Press(Vector2 pixel)
    {
        IsHeld = true;
        TellOfPress();
    }

    internal override void Follow(Vector2 pixel) => IsHeld = IsUsable && IsActive && Contains(ToPoint(pixel), Slip);

    internal override void Release()
    {
        var isClicked = IsHeld;
        IsHeld = false;
        if (IsActive)
            Tell(OnRelease);
        if (isClicked)
            Click();
    }

    internal override void GiveUp()
    {
        IsHeld = false;
        Release();
    }

    internal override bool Take(Key key)
    {
        if (key is not (Key.Enter or Key.SmallEnter or Key.Space))
            return false;
        if (!Input.Aim.IsMeantByKey(this))
            return true;
        TellOfPress();
        Tell(OnRelease);
        Click();
        return true;
    }

    void TellOfPress()
    {
        if (!HasOwnSound)
            OnUsed.Raise(this);
        Tell(OnPress);
    }

    private protected virtual void Click() => Tell(OnClick);
}
