using System.Runtime.InteropServices;

namespace Skirmora.Desktop;

/// <summary>
/// Returns to a sound device when the last one has gone, for example because the player has switched off their headphones. On Windows, the library would
/// stay silent until the game starts again.
/// </summary>
sealed class SoundDevice
{
    const string Library = "openal";
    const int Connected = 0x313, StopsSourcesWhenGone = 0x19AB;
    const double SecondsBetweenLooks = 1;

    double nextLook;
    bool holdsSounds;
    Task search = Task.CompletedTask;

    /// <summary>Called once a frame, as soon as something has been played.</summary>
    public void Follow()
    {
        if (Time.Real < nextLook || !search.IsCompleted || alcGetCurrentContext() is not (not 0 and var context))
            return;
        nextLook = Time.Real + SecondsBetweenLooks;
        // What is playing goes on when there is a device again.
        if (!holdsSounds)
            alDisable(StopsSourcesWhenGone);
        holdsSounds = true;
        var device = alcGetContextsDevice(context);
        alcGetIntegerv(device, Connected, 1, out var isConnected);
        if (isConnected == 0 && alcGetProcAddress(device, "alcReopenDeviceSOFT") is not 0 and var reopen)
            search = Task.Run(() => Marshal.GetDelegateForFunctionPointer<Reopen>(reopen)(device, 0, 0));
    }

    delegate byte Reopen(nint device, nint name, nint attributes);

    [DllImport(Library)]
    static extern nint alcGetCurrentContext();

    [DllImport(Library)]
    static extern nint alcGetContextsDevice(nint context);

    [DllImport(Library)]
    static extern void alcGetIntegerv(nint device, int what, int size, out int value);

    [DllImport(Library)]
    static extern nint alcGetProcAddress(nint device, [MarshalAs(UnmanagedType.LPUTF8Str)] string function);

    [DllImport(Library)]
    static extern void alDisable(int what);
}
