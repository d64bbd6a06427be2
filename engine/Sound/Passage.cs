namespace Casolet.Engine;

/// <summary>
/// Which part of a clip is played, and how often. Times are places in the clip, in seconds: whatever the pitch does, one pass
/// ends and the next begins with the exact sample.
/// </summary>
/// <param name="End">0 stands for the clip's end.</param>
/// <param name="LoopStart">Where all passes after the first begin.</param>
/// <param name="Blank">Silence after each pass, as long as so many seconds of the clip.</param>
/// <param name="Passes">At least one.</param>
public readonly record struct Passage(double Start = 0, double End = 0, double LoopStart = 0, double Blank = 0, int Passes = 1)
{
    public const int Endless = int.MaxValue;

    public static Passage WholeClip => new();
}
