using System.Runtime.InteropServices;

namespace Skirmora.Desktop;

/// <summary>
/// Frees the memory of textures on machines without dedicated graphics memory. The allocator of Linux soon puts large blocks side by side
/// on one heap, which never shrinks again because of the gaps between them. That wastes 100 MB after a few battles.
/// </summary>
static class LargeBlocks
{
    /// <summary>The allocator's M_MMAP_THRESHOLD.</summary>
    const int LeastSize = -3;

    /// <summary>Makes the allocator return each large block to the system as soon as it is free.</summary>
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
            // Some systems have another allocator, which does that by itself.
        }
    }

    [DllImport("libc")]
    static extern int mallopt(int what, int value);
}
