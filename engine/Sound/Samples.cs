using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>
/// The samples of a clip, outside the memory that is cleaned up by halting the game: a tune takes thirty megabytes. They live
/// as long as the clip or a voice holds them.
/// </summary>
sealed unsafe class Samples
{
    readonly short* start;
    volatile bool isReady = true;
    volatile int heard;

    public Samples(int length)
    {
        Length = length;
        // What isn't written yet is silent, and takes no memory.
        start = (short*)NativeMemory.AllocZeroed((nuint)Math.Max(length, 1), sizeof(short));
    }

    public static Samples None { get; } = new(0);

    public int Length { get; }

    /// <summary>False while a worker still brings the beginning.</summary>
    public bool IsReady { get => isReady; set => isReady = value; }

    /// <summary>The farthest frame that somebody has heard, or wants to.</summary>
    public int Heard { get => heard; set => heard = Math.Max(heard, value); }

    public Span<short> All => new(start, Length);

    ~Samples() => NativeMemory.Free(start);
}
