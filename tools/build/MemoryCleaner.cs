using System.Runtime.InteropServices;

namespace Casolet.Build;

/// <summary>
/// Frees the memory of unused pictures. This memory isn't managed, so the garbage collector doesn't know its size and runs too rarely.
/// </summary>
sealed unsafe class MemoryCleaner
{
    const long MaxGrowth = 400 << 20;

    /// <summary>
    /// The C function malloc_trim, which returns freed memory to the system. Without this call, the process
    /// would keep gigabytes of unused memory on most Linux systems. Null if the function doesn't exist.
    /// </summary>
    static readonly delegate* unmanaged<nuint, int> mallocTrim =
        (delegate* unmanaged<nuint, int>)(NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var found) ? found : 0);

    readonly Lock collecting = new();
    long lastWorkingSet = Environment.WorkingSet;

    /// <summary>Frees memory if the process has grown by more than <paramref name="maxGrowth"/> bytes since the last collection.</summary>
    public void Collect(long maxGrowth = MaxGrowth)
    {
        if (Environment.WorkingSet - Volatile.Read(ref lastWorkingSet) < maxGrowth || !collecting.TryEnter())
            return;
        try
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            if (mallocTrim != null)
                _ = mallocTrim(0);
            Volatile.Write(ref lastWorkingSet, Environment.WorkingSet);
        }
        finally
        {
            collecting.Exit();
        }
    }
}
