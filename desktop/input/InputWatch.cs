namespace Skirmora.Desktop;

/// <summary>
/// Passes mouse, touch and keyboard events to the game as they happen. The window library only checks once a frame, and misses short clicks.
/// </summary>
sealed class InputWatch : IDisposable
{
    // Kept in a field, or the delegate would be collected while SDL still calls it.
    readonly Sdl.EventWatch watch = Pass;

    /// <summary>True at first, because SDL begins that way.</summary>
    bool isTyping = true;

    public InputWatch()
    {
        Sdl.Watch(watch);
        (Clipboard.Read, Clipboard.Write) = (Sdl.ReadClipboard, Sdl.WriteClipboard);
    }

    /// <summary>
    /// Keys only produce text while the player is typing. Otherwise, input methods, for example for Korean, would keep the letters for themselves.
    /// Called in every frame.
    /// </summary>
    public void Follow()
    {
        var field = Input.Focus as TextField;
        // A press on the field brings back a keyboard on the screen that the player has closed.
        if (field != null != isTyping || field != null && field == Input.Selected && Input.Pointer is { WentDown: true })
            Sdl.WriteText(isTyping = field != null);
    }

    public void Dispose() => Sdl.Unwatch(watch);

    static int Pass(nint user, in SdlEvent happened)
    {
        if (happened.Kind is SdlEventKind.KeyDown)
            Input.Press(happened.Key);
        else if (happened.Kind is SdlEventKind.KeyUp)
            Input.Release(happened.Key);
        else if (happened.Kind is SdlEventKind.Text)
            Input.Type(happened.Text);
        else if (happened.Kind is SdlEventKind.Wheel)
            Input.Roll(happened.Wheel);
        else if (happened.Kind is SdlEventKind.MouseMove or SdlEventKind.MouseDown or SdlEventKind.MouseUp)
            PassMouse(happened);
        else if (happened.Kind is SdlEventKind.FingerMove or SdlEventKind.FingerDown or SdlEventKind.FingerUp)
            PassFinger(happened);
        return 0;
    }

    static void PassMouse(in SdlEvent happened)
    {
        const uint finger = uint.MaxValue;
        const byte left = 1;
        if (happened.Mouse == finger)
            return;
        var pixel = new Vector2(happened.MouseX, happened.MouseY);
        switch (happened.Kind)
        {
            case SdlEventKind.MouseMove: Input.Move(pixel); break;
            case SdlEventKind.MouseDown when happened.MouseButton == left: Input.Press(pixel); break;
            case SdlEventKind.MouseUp when happened.MouseButton == left: Input.Release(pixel); break;
        }
    }

    static void PassFinger(in SdlEvent happened)
    {
        var pixel = new Vector2(happened.FingerX * Screen.Width, happened.FingerY * Screen.Height);
        var id = happened.Finger + 1;   // 0 is the mouse
        switch (happened.Kind)
        {
            case SdlEventKind.FingerMove: Input.Move(pixel, id); break;
            case SdlEventKind.FingerDown: Input.Press(pixel, id); break;
            case SdlEventKind.FingerUp: Input.Release(pixel, id); break;
        }
    }
}
