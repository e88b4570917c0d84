using System.Runtime.InteropServices;

namespace Skirmora.Desktop;

/// <summary>Functions of SDL that the window library, which is built on it, doesn't expose.</summary>
static class Sdl
{
    /// <summary>Stands for the window library's own copy of SDL, whose file name depends on the system.</summary>
    public const string Library = "SDL2";

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, (name, assembly, path) =>
        name == Library ? NativeLibrary.Load(FileName, assembly, path) : 0);

    static string FileName =>
        OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";

    /// <summary>Whether there is a screen that can show a window. Known once the window exists.</summary>
    public static bool HasDisplay => Marshal.PtrToStringUTF8(SDL_GetCurrentVideoDriver()) is not (null or "offscreen" or "dummy");

    /// <summary>
    /// How many pixels of the first screen a task bar leaves free, or the menu at its edge; null if there is neither. On Windows, the bar may just be hidden.
    /// </summary>
    public static (int Width, int Height)? RoomBesideBars =>
        SDL_GetDisplayBounds(0, out var all) == 0 && SDL_GetDisplayUsableBounds(0, out var free) == 0 && (free != all || OperatingSystem.IsWindows())
            ? (free.Width, free.Height)
            : null;

    /// <summary>How much larger than usual everything should be on the first screen, as the player has set it for Windows; 1 on other systems.</summary>
    public static float Enlargement =>
        OperatingSystem.IsWindows() && SDL_GetDisplayDPI(0, out var dots, out _, out _) == 0 ? Math.Max(1, dots / 96) : 1;

    /// <summary>Passes every event to <paramref name="watch"/> as it happens. The caller has to keep the delegate alive.</summary>
    public static void Watch(EventWatch watch) => SDL_AddEventWatch(watch, 0);

    public static void Unwatch(EventWatch watch) => SDL_DelEventWatch(watch, 0);

    /// <summary>Makes SDL also report each message that Windows sends to the window.</summary>
    public static void HearSystem()
    {
        const int on = 1;
        _ = SDL_EventState(SdlEventKind.System, on);
    }

    /// <summary>The text that was copied last, in any program.</summary>
    public static string ReadClipboard()
    {
        var text = SDL_GetClipboardText();
        var read = Marshal.PtrToStringUTF8(text) ?? "";
        SDL_free(text);
        return read;
    }

    /// <summary>Whether the keyboard is set to a script without Latin letters, such as Cyrillic.</summary>
    public static bool LacksLatin => SDL_GetScancodeFromKey('e') == 0;

    /// <summary>Whether keys produce text besides their own events.</summary>
    public static void WriteText(bool isOn)
    {
        if (isOn)
            SDL_StartTextInput();
        else
            SDL_StopTextInput();
    }

    public static void WriteClipboard(string text) => SDL_SetClipboardText(text);

    /// <summary>Gives a window its icon.</summary>
    public static void SetIcon(nint window, Tint[] pixels, int width, int height)
    {
        const int bitsOfAPixel = 32;
        const uint redGreenBlueAlpha = 0x16762004;
        var pinned = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        var surface = SDL_CreateRGBSurfaceWithFormatFrom(
            pinned.AddrOfPinnedObject(), width, height, bitsOfAPixel, width * bitsOfAPixel / 8, redGreenBlueAlpha);
        SDL_SetWindowIcon(window, surface);
        SDL_FreeSurface(surface);
        pinned.Free();
    }

    /// <summary>Makes a window blink in the taskbar until it is in front.</summary>
    public static void AskForAttention(nint window)
    {
        const int untilInFront = 2;
        _ = SDL_FlashWindow(window, untilInFront);
    }

    public static void BringToFront(nint window) => SDL_RaiseWindow(window);

    /// <summary>Whether the driver shows each frame only when the screen is ready for the next.</summary>
    public static bool WaitsForScreen => SDL_GL_GetSwapInterval() != 0;

    /// <summary>The size of a window without its frame, which the window library only knows once it has handled all events.</summary>
    public static (int Width, int Height) SizeOf(nint window)
    {
        SDL_GetWindowSize(window, out var width, out var height);
        return (width, height);
    }

    public static bool IsMinimized(nint window)
    {
        const uint minimized = 0x40;
        return (SDL_GetWindowFlags(window) & minimized) != 0;
    }

    readonly record struct Area(int X, int Y, int Width, int Height);

    public delegate int EventWatch(nint user, in SdlEvent happened);

    [DllImport(Library)]
    static extern nint SDL_GetCurrentVideoDriver();

    [DllImport(Library)]
    static extern int SDL_GetDisplayBounds(int display, out Area area);

    [DllImport(Library)]
    static extern int SDL_GetDisplayUsableBounds(int display, out Area area);

    [DllImport(Library)]
    static extern int SDL_GetDisplayDPI(int display, out float dots, out float across, out float down);

    [DllImport(Library)]
    static extern int SDL_GetScancodeFromKey(int key);

    [DllImport(Library)]
    static extern void SDL_StartTextInput();

    [DllImport(Library)]
    static extern void SDL_StopTextInput();

    [DllImport(Library)]
    static extern nint SDL_GetClipboardText();

    [DllImport(Library)]
    static extern int SDL_SetClipboardText([MarshalAs(UnmanagedType.LPUTF8Str)] string text);

    [DllImport(Library)]
    static extern void SDL_free(nint memory);

    [DllImport(Library)]
    static extern nint SDL_CreateRGBSurfaceWithFormatFrom(nint pixels, int width, int height, int depth, int pitch, uint format);

    [DllImport(Library)]
    static extern void SDL_SetWindowIcon(nint window, nint surface);

    [DllImport(Library)]
    static extern void SDL_FreeSurface(nint surface);

    [DllImport(Library)]
    static extern int SDL_FlashWindow(nint window, int operation);

    [DllImport(Library)]
    static extern void SDL_RaiseWindow(nint window);

    [DllImport(Library)]
    static extern void SDL_GetWindowSize(nint window, out int width, out int height);

    [DllImport(Library)]
    static extern uint SDL_GetWindowFlags(nint window);

    [DllImport(Library)]
    static extern int SDL_GL_GetSwapInterval();

    [DllImport(Library)]
    static extern void SDL_AddEventWatch(EventWatch watch, nint user);

    [DllImport(Library)]
    static extern byte SDL_EventState(SdlEventKind kind, int state);

    [DllImport(Library)]
    static extern void SDL_DelEventWatch(EventWatch watch, nint user);
}
