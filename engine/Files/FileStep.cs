using System.Diagnostics;

namespace Casolet.Engine;

/// <summary>
/// A change of a file or folder that waits for others who look into it. Windows neither moves, deletes nor overwrites what somebody has open,
/// and virus scanners open whatever is new: there a refused step is tried again, for as long as <see cref="Patience"/> says.
/// </summary>
public static class FileStep
{
    const int Pause = 5;

    // As Windows counts them: access denied, in use, partly in use.
    static readonly int[] refusals = [5, 32, 33];

    /// <summary>Players wait meanwhile: only tools have more of it.</summary>
    public static TimeSpan Patience { get; set; } = OperatingSystem.IsWindows() ? TimeSpan.FromSeconds(1) : TimeSpan.Zero;

    public static void Do(Action step) => Do(() =>
    {
        step();
        return true;
    });

    public static T Do<T>(Func<T> step)
    {
        for (var began = Stopwatch.GetTimestamp(); ; Thread.Sleep(Pause))
            try
            {
                return step();
            }
            catch (Exception problem) when (refusals.Contains(problem.HResult & 0xFFFF) && Stopwatch.GetElapsedTime(began) < Patience)
            {
            }
    }
}
