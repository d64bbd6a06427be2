using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>Gives freed native memory back to the operating system. By default, the C library keeps hundreds of megabytes for later use.</summary>
static unsafe class NativeHeap
{
    // The options M_TRIM_THRESHOLD and M_MMAP_THRESHOLD of the C function mallopt.
    const int TrimThresholdOption = -1, MmapThresholdOption = -3;

    const int MinImageBytes = 1 << 20;

    // Freed memory that malloc keeps for the next frame. Software renderers need less than this. With the default of 128 KB, the system would have to
    // provide and clear the same memory in every frame.
    const int KeptFreeBytes = 16 << 20;

    static readonly delegate* unmanaged<nuint, int> trim = (delegate* unmanaged<nuint, int>)Find("malloc_trim");
    static readonly delegate* unmanaged<int, int, int> set = (delegate* unmanaged<int, int, int>)Find("mallopt");

    /// <summary>
    /// Makes malloc allocate images separately, so that freed images leave no gaps in the heap, and reuse other memory in the next frame. Call this
    /// before loading images.
    /// </summary>
    public static void ConfigureMalloc()
    {
        if (!OperatingSystem.IsLinux() || set == null)
            return;
        _ = set(MmapThresholdOption, MinImageBytes);
        _ = set(TrimThresholdOption, KeptFreeBytes);
    }

    /// <summary>Returns freed native memory to the operating system. Thread-safe.</summary>
    public static void Trim()
    {
        if (trim != null)
            _ = trim(0);
    }

    static nint Find(string function) => NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out var found) ? found : 0;
}
