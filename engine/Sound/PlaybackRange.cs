namespace Casolet.Engine;

/// <summary>
/// The part of a clip to play, and how many times. Times are positions in the clip, in seconds, independent of the pitch. Repetitions (passes) follow
/// each other without a gap unless <paramref name="SilenceBetweenRepeats"/> is set.
/// </summary>
/// <param name="End">0 for the end of the clip.</param>
/// <param name="LoopStart">Where the second and all further passes start.</param>
/// <param name="SilenceBetweenRepeats">Duration of the silence after each pass, in seconds.</param>
/// <param name="Passes">Number of times to play it. 0 also means once.</param>
public readonly record struct PlaybackRange(double End = 0, double LoopStart = 0, double SilenceBetweenRepeats = 0, int Passes = 1)
{
    public const int Endless = int.MaxValue;
}
