using System.Runtime.InteropServices;

namespace Skirmora.Desktop;

/// <summary>
/// Keeps the sound on the player's device: they may switch off their headphones, choose another device in the system, or plug one in only now. By itself,
/// the library stays with the device that it found first.
/// </summary>
sealed class SoundDevice
{
    const string Library = "openal";
    const int AllDevices = 0x1013, Connected = 0x313;
    const double SecondsBetweenLooks = 1;

    double nextLook;
    Task look = Task.CompletedTask;
    string opened = "";
    volatile bool isThere;

    /// <summary>Whether there is a device that can play. Called once a frame; once a second, it looks again in the background.</summary>
    public bool Follow()
    {
        if (Time.Real >= nextLook && look.IsCompleted)
            (nextLook, look) = (Time.Real + SecondsBetweenLooks, Task.Run(Look));
        return isThere;
    }

    void Look()
    {
        var chosen = FindChosen();
        var context = alcGetCurrentContext();
        if (context == 0)
        {
            // Nothing has been played yet. The game waits for a device, because the window library only tries once to open one.
            (opened, isThere) = (chosen, chosen != "");
            return;
        }
        var device = alcGetContextsDevice(context);
        alcGetIntegerv(device, Connected, 1, out var isConnected);
        isThere = isConnected != 0;
        if (chosen != "" && (!isThere || chosen != opened)
            && Marshal.GetDelegateForFunctionPointer<Reopen>(alcGetProcAddress(device, "alcReopenDeviceSOFT"))(device, 0, 0) != 0)
            opened = chosen;
    }

    /// <summary>
    /// The name of the device that the player has chosen in the system; empty if there is none. Linux has no need for it, because it takes the sound to
    /// another device by itself.
    /// </summary>
    static string FindChosen() => OperatingSystem.IsLinux() ? "any" : Marshal.PtrToStringUTF8(alcGetString(0, AllDevices)) ?? "";

    delegate byte Reopen(nint device, nint name, nint attributes);

    /// <summary>The names of all devices, each with a zero at its end. The chosen one is the first.</summary>
    [DllImport(Library)]
    static extern nint alcGetString(nint device, int what);

    [DllImport(Library)]
    static extern nint alcGetCurrentContext();

    [DllImport(Library)]
    static extern nint alcGetContextsDevice(nint context);

    [DllImport(Library)]
    static extern void alcGetIntegerv(nint device, int what, int size, out int value);

    [DllImport(Library)]
    static extern nint alcGetProcAddress(nint device, [MarshalAs(UnmanagedType.LPUTF8Str)] string function);
}
