using System.Runtime.InteropServices;

namespace Skirmora.Desktop;

/// <summary>
/// What textures take of the machine's own memory, where no graphics card has any. The allocator of Linux soon lays large blocks side by side
/// on one heap, which never shrinks again for the gaps between them: 100 MB after a few battles.
/// </summary>
static class LargeBlocks
{
    /// <summary>What the allocator calls M_MMAP_THRESHOLD.</summary>
    const int LeastSize = -3;

    /// <summary>Lets each large block go back to the system as soon as it is free.</summary>
    public static void ReturnEach()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = mallopt(LeastSize, 1 << 20);
        }
        catch (EntryPointNotFoundException)
        {
            // Some systems have another allocator, which does so by itself.
        }
    }

    [DllImport("libc")]
    static extern int mallopt(int what, int value);
}
