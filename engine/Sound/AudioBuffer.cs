using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>
/// The samples of a clip. They are in unmanaged memory, because music takes up to 30 MB, which would slow down the garbage collector. The memory is
/// freed when neither the clip nor a playback refers to this object.
/// </summary>
sealed unsafe class AudioBuffer(int length)
{
    // Use zeros, so that parts that aren't decoded yet are silent.
    readonly short* start = (short*)NativeMemory.AllocZeroed((nuint)Math.Max(length, 1), sizeof(short));
    volatile bool isReady = true;
    volatile int lastNeededFrame;

    public static AudioBuffer None { get; } = new(0);

    public int Length { get; } = length;

    /// <summary>Whether playback can start. False while the beginning is being decoded.</summary>
    public bool IsReady { get => isReady; set => isReady = value; }

    /// <summary>The furthest audio frame that was played or requested. Setting a lower value has no effect.</summary>
    public int LastNeededFrame { get => lastNeededFrame; set => lastNeededFrame = Math.Max(lastNeededFrame, value); }

    public Span<short> All => new(start, Length);

    ~AudioBuffer() => NativeMemory.Free(start);
}
