using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>Gives freed native memory back to the operating system. By default, the C library keeps hundreds of megabytes for later use.</summary>
static unsafe class NativeHeap
{
    // The options M_TRIM_THRESHOLD and M_MMAP_THRESHOLD of the C function mallopt.
    const int TrimThresholdOption = -1, MmapThresholdOption = -3;

    const int MinImageBytes = 1 << 18;

    // How much freed memory malloc keeps for reuse. Enough for one frame of a software renderer. With the default of 128 KB, malloc would return this
    // memory to the system and request it again in every frame, page by page.
    const int MaxFreeHeapBytes = 16 << 20;

    static readonly delegate* unmanaged<nuint, int> trim = (delegate* unmanaged<nuint, int>)Find("malloc_trim");
    static readonly delegate* unmanaged<int, int, int> set = (delegate* unmanaged<int, int, int>)Find("mallopt");

    /// <summary>
    /// Makes malloc allocate images separately, so that freed images leave no gaps in the heap. Also makes it keep other freed memory for the next
    /// frame. Call this before loading images.
    /// </summary>
    public static void ConfigureMalloc()
    {
        if (!OperatingSystem.IsLinux() || set == null)
            return;
        _ = set(MmapThresholdOption, MinImageBytes);
        // With large pages, as ./play sets them, new memory is faster than memory that other cores have used.
        if (Environment.GetEnvironmentVariable("GLIBC_TUNABLES")?.Contains("hugetlb") != true)
            _ = set(TrimThresholdOption, MaxFreeHeapBytes);
    }

    /// <summary>Returns freed native memory to the operating system. Thread-safe.</summary>
    public static void Trim()
    {
        if (trim != null)
            _ = trim(0);
    }

    static nint Find(string function) => NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out var found) ? found : 0;
}
