using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A picture that can be clicked.</summary>
public class Button : Control
{
    /// <summary>How far beside the button a finger may slip and still hold it, in units.</summary>
    const float Slip = 16;

    /// <summary>By how much a button grows under the mouse, and how fast.</summary>
    const float Growth = 0.03f, SecondsToNotice = 0.08f;

    static readonly Vector2 Depth = new(0, -6);

    Picture? pointed, pressed, disabled;
    string look = "";
    Tween? noticing;

    /// <summary>A button that is one picture in all its states.</summary>
    public Button() { }

    /// <summary>A button with the pictures LOOK/normal, LOOK/pointed, LOOK/pressed and LOOK/disabled.</summary>
    public Button(string look) => Wear(look);

    /// <summary>Takes the pictures of another look.</summary>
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

    /// <summary>Called when the button is pressed and let go on it.</summary>
    public Action? OnClick { get; set; }

    /// <summary>Called when a finger or the mouse goes down on the button.</summary>
    public Action? OnPress { get; set; }

    /// <summary>Called when whatever pressed the button is lifted, wherever it is by then.</summary>
    public Action? OnRelease { get; set; }

    /// <summary>Called when the mouse comes over the button, and with false when it leaves.</summary>
    public Action<bool>? OnPointed { get; set; }

    /// <summary>Whoever answers to a press makes the sound that goes with it.</summary>
    public bool HasOwnSound { get; init; }

    /// <summary>Enter presses the button, wherever the keys are, as long as it could be clicked.</summary>
    public bool Confirms { get; init; }

    /// <summary>It costs something, so the second press of a double click does nothing.</summary>
    public bool Pays { get; init; }

    /// <summary>What pressed the button is still on it.</summary>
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

    /// <summary>Looks as if it couldn't be used, and still answers.</summary>
    public bool IsDimmed { get; set; }

    /// <summary>Looks as if the mouse were over it: arrow keys have come here.</summary>
    internal bool IsMarked { get; set; }

    /// <summary>How far the button has answered to the mouse, from 0 to 1.</summary>
    float Notice
    {
        get;
        set => Move(ref field, value);
    }

    public override Picture? Look =>
        (!IsUsable || IsDimmed ? disabled : IsHeld ? pressed : IsPointedAt || IsMarked ? pointed : null) ?? Picture;

    // The picture of a pressed button has sunk already, so only what lies on it follows. Any other picture sinks as a whole.
    private protected override Vector2 Give => IsHeld && pressed != null ? Depth : Vector2.Zero;
    private protected override Placement Base
    {
        get
        {
            var size = 1 + Growth * Notice;
            var sunk = IsHeld && pressed == null ? Lay(Depth) : Vector3.Zero;
            // The button grows where it is.
            return base.Base.Place(new(sunk + LocalPosition * (1 - size), 0, new(size)));
        }
    }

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
