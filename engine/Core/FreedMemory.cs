using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>What libraries have freed. By itself, the C library of most Linuxes keeps hundreds of megabytes of it for later.</summary>
static unsafe class FreedMemory
{
    static readonly delegate* unmanaged<nuint, int> trim =
        (delegate* unmanaged<nuint, int>)(NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var found) ? found : 0);

    /// <summary>Gives it back to the system. Can run on any thread.</summary>
    public static void GiveBack()
    {
        if (trim != null)
            _ = trim(0);
    }
}
