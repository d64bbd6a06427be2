using System.Buffers;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>A section of a memory-mapped file, which can be read without copying it. The file stays mapped while the section is in use.</summary>
sealed unsafe class MappedBytes(SafeBuffer file, byte* start, int length) : MemoryManager<byte>
{
    public override Span<byte> GetSpan()
    {
        // This reference prevents the garbage collector from closing the file.
        GC.KeepAlive(file);
        return new(start, length);
    }

    public override MemoryHandle Pin(int elementIndex = 0) => new(start + elementIndex, pinnable: this);

    public override void Unpin() { }

    protected override void Dispose(bool disposing) { }
}
