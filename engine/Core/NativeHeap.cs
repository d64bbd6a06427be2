using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>Gives freed native memory back to the operating system. By default, the C library keeps hundreds of megabytes for later use.</summary>
static unsafe class NativeHeap
{
    // The option M_MMAP_THRESHOLD of the C function mallopt.
    const int MmapThresholdOption = -3;

    const int Picture = 1 << 20;

    static readonly delegate* unmanaged<nuint, int> trim = (delegate* unmanaged<nuint, int>)Find("malloc_trim");
    static readonly delegate* unmanaged<int, int, int> set = (delegate* unmanaged<int, int, int>)Find("mallopt");

    /// <summary>Makes malloc allocate images separately, so that freed images leave no gaps in the heap. Call this before loading images.</summary>
    public static void AllocateImagesSeparately()
    {
        if (OperatingSystem.IsLinux() && set != null)
            _ = set(MmapThresholdOption, Picture);
    }

    /// <summary>Returns freed native memory to the operating system. Thread-safe.</summary>
    public static void Trim()
    {
        if (trim != null)
            _ = trim(0);
    }

    static nint Find(string function) => NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out var found) ? found : 0;
}
