using System.Buffers;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>
/// A section of a memory-mapped file, which can be read without copying it. The file stays mapped until <see cref="Release"/> is called.
/// </summary>
sealed unsafe class MappedBytes : MemoryManager<byte>
{
    readonly SafeBuffer file;
    readonly byte* start;
    readonly int length;
    bool hasFileReference;

    public MappedBytes(SafeBuffer file, byte* start, int length)
    {
        this.file = file;
        this.start = start;
        this.length = length;
        file.DangerousAddRef(ref hasFileReference);
    }

    /// <summary>Allows the file to be unmapped. Does nothing for bytes that are not from a mapped file.</summary>
    public static void Release(ReadOnlyMemory<byte> bytes)
    {
        if (MemoryMarshal.TryGetMemoryManager(bytes, out MappedBytes? mapped))
            ((IDisposable)mapped).Dispose();
    }

    public override Span<byte> GetSpan() => new(start, length);

    public override MemoryHandle Pin(int elementIndex = 0) => new(start + elementIndex);

    public override void Unpin() { }

    protected override void Dispose(bool disposing)
    {
        if (hasFileReference)
            file.DangerousRelease();
        hasFileReference = false;
    }
}
