using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>What libraries have freed. By itself, the C library of most Linuxes keeps hundreds of megabytes of it for later.</summary>
static unsafe class FreedMemory
{
    // As malloc.h has it: from how many bytes on a block lies alone, and goes back as soon as it is freed.
    const int AloneFrom = -3;

    const int Picture = 1 << 20;

    static readonly delegate* unmanaged<nuint, int> trim = (delegate* unmanaged<nuint, int>)Find("malloc_trim");
    static readonly delegate* unmanaged<int, int, int> set = (delegate* unmanaged<int, int, int>)Find("mallopt");

    /// <summary>Pictures that come and go would leave holes that nothing else fills. Called before there are any.</summary>
    public static void KeepPicturesApart()
    {
        if (OperatingSystem.IsLinux() && set != null)
            _ = set(AloneFrom, Picture);
    }

    /// <summary>Gives it back to the system. Can run on any thread.</summary>
    public static void GiveBack()
    {
        if (trim != null)
            _ = trim(0);
    }

    static nint Find(string function) => NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out var found) ? found : 0;
}
