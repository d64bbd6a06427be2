using System.Runtime.InteropServices;

namespace Casolet.Build;

/// <summary>
/// Pictures that nobody needs any more.
/// They lie outside the heap, so the garbage collector doesn't know how much they take, and comes too seldom.
/// </summary>
sealed unsafe class Litter
{
    const long Most = 400 << 20;

    /// <summary>Gives the system back what was freed: by itself, the C library of most Linuxes keeps gigabytes of it.</summary>
    static readonly delegate* unmanaged<nuint, int> trim =
        (delegate* unmanaged<nuint, int>)(NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var found) ? found : 0);

    readonly Lock collecting = new();
    long left = Environment.WorkingSet;

    /// <summary>Takes it away once it is much.</summary>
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
