using System.Numerics;

namespace Skirmora.Engine;

/// <summary>What the player does with mouse, fingers and keys. The window or a test reports it here.</summary>
public static class Input
{
    const long Mouse = 0;

    enum Change { Press, Move, Release, Wheel, KeyPress, KeyRelease, Text }

    readonly record struct Report(Change Change, long Id, Vector2 Position = default, string Text = "")
    {
        public Key Key => (Key)Id;
    }

    static readonly List<Report> Reports = [];
    static readonly List<Pointer> Down = [];
    static readonly List<Key> HeldKeys = [], PressedKeys = [], ReleasedKeys = [];

    /// <summary>The keys that are still held down after a control has handled them.</summary>
    static readonly List<Key> TakenKeys = [];
    static Element? selected;
    static Vector2? mouse;
    static Control? pointedAt;

    static Input() => App.OnRestart(Reset);

    /// <summary>All fingers on the screen in this frame, or the pressed mouse, the earliest press first.</summary>
    public static IReadOnlyList<Pointer> Pointers => Down;

    /// <summary>The mouse, or the finger that has been on the screen longest.</summary>
    public static Pointer? Pointer => Down.Count > 0 ? Down[0] : null;

    /// <summary>The pixel that the player points at, pressing or not; null while no finger touches the screen and there is no mouse.</summary>
    public static Vector2? PointedPixel => Pointer?.Position ?? mouse;

    /// <summary>The control that the player pressed last; null after a press outside all controls.</summary>
    public static Element? Selected => selected is { IsActive: true } ? selected : null;

    /// <summary>The control that gets the keys: a text field during typing, or the one that Tab has reached.</summary>
    public static Control? Focus
    {
        get => field is { IsActive: true, IsUsable: true } ? field : null;
        internal set
        {
            if (field is { IsDestroyed: false })
                field.HasRing = false;
            field = value;
        }
    }

    /// <summary>While set, only the controls that it allows respond to presses and keys.</summary>
    public static Func<Control, bool>? Answers { get; set; }

    internal static bool Responds(Control control) => control.IsUsable && Answers?.Invoke(control) != false;

    internal static Aim Aim { get; } = new();

    internal static bool IsShift => IsHeld(Key.LeftShift) || IsHeld(Key.RightShift);

    /// <summary>
    /// Whether the key for commands such as copy is down. Not while the right Alt key is down: it types characters, but some systems report it as
    /// Control and Alt.
    /// </summary>
    internal static bool IsControl =>
        (IsHeld(Key.LeftControl) || IsHeld(Key.RightControl) || IsHeld(Key.LeftCommand) || IsHeld(Key.RightCommand)) && !IsHeld(Key.RightAlt);

    public static bool IsDown(Key key) => HeldKeys.Contains(key);

    /// <summary>Whether the key was pressed in this frame.</summary>
    public static bool WentDown(Key key) => PressedKeys.Contains(key);

    /// <summary>Whether the key was released in this frame.</summary>
    public static bool WentUp(Key key) => ReleasedKeys.Contains(key);

    /// <summary>Reports that the mouse (0) or a finger went down at that pixel.</summary>
    public static void Press(Vector2 pixel, long id = 0) => Reports.Add(new(Change.Press, id, pixel));

    public static void Move(Vector2 pixel, long id = 0) => Reports.Add(new(Change.Move, id, pixel));

    public static void Release(Vector2 pixel, long id = 0) => Reports.Add(new(Change.Release, id, pixel));

    /// <summary>Repeats the player's click on that pixel, after whatever covered it has disappeared.</summary>
    public static void ClickThrough(Vector2 pixel)
    {
        Aim.Forget();
        Press(pixel);
        Release(pixel);
    }

    /// <summary>Reports that the wheel was turned away from the player by this many notches.</summary>
    public static void Roll(float notches) => Reports.Add(new(Change.Wheel, Mouse, new(0, notches)));

    /// <summary>Reports the text that the pressed keys produced.</summary>
    public static void Type(string text) => Reports.Add(new(Change.Text, 0, default, text));

    public static void Press(Key key) => Reports.Add(new(Change.KeyPress, (long)key));

    public static void Release(Key key) => Reports.Add(new(Change.KeyRelease, (long)key));

    /// <summary>Turns everything reported since the last frame into the state of this one.</summary>
    internal static void Frame()
    {
        PressedKeys.Clear();
        ReleasedKeys.Clear();
        Down.RemoveAll(pointer => pointer.WentUp);
        foreach (var pointer in Down)
            pointer.WentDown = false;
        Aim.Look();

        var done = 0;
        while (done < Reports.Count && Take(Reports[done]))
            done++;
        Reports.RemoveRange(0, done);
        Point(mouse is { } pixel && Canvas.FindPressedAt(pixel) is Control { Picture: not null } control && Responds(control) ? control : null);
    }

    /// <summary>Tells one control that the mouse has reached it, and another that the mouse has left it.</summary>
    static void Point(Control? control)
    {
        if (pointedAt == control)
            return;
        pointedAt?.IsPointedAt = false;
        pointedAt = control;
        pointedAt?.IsPointedAt = true;
    }

    /// <summary>Handles a report. False if it would overwrite an earlier one from the same frame; it is then handled in the next frame.</summary>
    static bool Take(Report report) => report.Change switch
    {
        Change.Press => TakePress(report),
        Change.Move => TakeMove(report),
        Change.Release => TakeRelease(report),
        Change.Wheel => TakeWheel(report.Position.Y),
        Change.Text => TakeText(report.Text),
        Change.KeyPress => TakeKeyPress(report.Key),
        _ => TakeKeyRelease(report.Key),
    };

    static bool TakePress(Report report)
    {
        if (Find(report.Id) is { } known)
            return !known.WentUp;
        // After a finger's press there is no mouse position, so that no control looks as if the mouse were over it.
        mouse = report.Id == Mouse ? report.Position : null;
        Aim.MoveTo(report.Position, isFinger: report.Id != Mouse);
        var pointer = new Pointer(report.Id, report.Position);
        if (!Aim.IsMeant(pointer))
            return true;
        Down.Add(pointer);
        selected = pointer.Control;
        if (Focus is not { KeepsFocus: true })
            Focus = null;
        pointer.Control?.Press(report.Position);
        return true;
    }

    static bool TakeMove(Report report)
    {
        if (report.Id == Mouse)
            mouse = report.Position;
        Aim.MoveTo(report.Position, isFinger: report.Id != Mouse);
        if (Find(report.Id) is { WentUp: false } pointer)
            pointer.MoveTo(report.Position);
        return true;
    }

    static bool TakeRelease(Report report)
    {
        if (Find(report.Id) is not { WentUp: false } pointer)
            return true;
        pointer.MoveTo(report.Position);
        pointer.WentUp = true;
        pointer.Control?.Release();
        return true;
    }

    static bool TakeWheel(float notches)
    {
        Aim.Forget();
        if (mouse is { } pixel)
            Canvas.FindPressedAt(pixel)?.GetInParents<ScrollList>()?.Roll(notches);
        return true;
    }

    static bool TakeText(string text)
    {
        if (Focus is { HearsKeys: true } focus)
            focus.Take(text);
        return true;
    }

    static bool TakeKeyPress(Key key)
    {
        if (HeldKeys.Contains(key) || TakenKeys.Contains(key) && key is Key.Enter or Key.SmallEnter or Key.Space or Key.Escape)
            return true;
        if (Focus is { HearsKeys: true } focus && Answers?.Invoke(focus) != false && focus.Take(key) || KeyWays.Take(key))
        {
            if (!TakenKeys.Contains(key))
                TakenKeys.Add(key);
            return true;
        }
        // Once a control has handled a key, the rest of the game ignores that key until it is released.
        if (TakenKeys.Contains(key))
            return true;
        if (ReleasedKeys.Contains(key))
            return false;
        HeldKeys.Add(key);
        PressedKeys.Add(key);
        return true;
    }

    static bool TakeKeyRelease(Key key)
    {
        TakenKeys.Remove(key);
        if (HeldKeys.Remove(key))
            ReleasedKeys.Add(key);
        return true;
    }

    static bool IsHeld(Key key) => HeldKeys.Contains(key) || TakenKeys.Contains(key);

    static Pointer? Find(long id)
    {
        foreach (var pointer in Down)
            if (pointer.Id == id)
                return pointer;
        return null;
    }

    static void Reset()
    {
        Reports.Clear();
        Down.Clear();
        HeldKeys.Clear();
        PressedKeys.Clear();
        ReleasedKeys.Clear();
        TakenKeys.Clear();
        Aim.Forget();
        (selected, mouse, pointedAt, Focus, Answers) = (null, null, null, null, null);
    }
}
