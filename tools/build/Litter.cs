using System.Runtime.InteropServices;

namespace Casolet.Build;

/// <summary>
/// Frees the memory of unused pictures. This memory isn't managed, so the garbage collector doesn't know its size and runs too rarely.
/// </summary>
sealed unsafe class Litter
{
    const long Most = 400 << 20;

    /// <summary>
    /// The C function malloc_trim, which returns freed memory to the system. Without this call, the
    /// process would keep gigabytes on most Linux systems. Null if the function doesn't exist.
    /// </summary>
    static readonly delegate* unmanaged<nuint, int> trim =
        (delegate* unmanaged<nuint, int>)(NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var found) ? found : 0);

    readonly Lock collecting = new();
    long left = Environment.WorkingSet;

    /// <summary>Frees memory if the process has grown by more than <paramref name="most"/> bytes since the last collection.</summary>
    public void Collect(long most = Most)
    {
        if (Environment.WorkingSet - Volatile.Read(ref left) < most || !collecting.TryEnter())
            return;
        try
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            if (trim != null)
                _ = trim(0);
            Volatile.Write(ref left, Environment.WorkingSet);
        }
        finally
        {
            collecting.Exit();
        }
    }
}
