using System.Diagnostics;

namespace Casolet.Engine;

/// <summary>
/// Retries file operations that fail because another program is using the file. Windows doesn't move, delete or overwrite open files, and virus
/// scanners open every new file.
/// </summary>
public static class FileRetry
{
    const int Pause = 5;

    // Windows error codes after which an operation is retried: access denied, sharing violation, lock violation.
    static readonly int[] refusals = [5, 32, 33];

    /// <summary>How long a file operation is retried while another program uses the file. Only Windows needs this.</summary>
    public static TimeSpan Timeout { get; set; } = OperatingSystem.IsWindows() ? TimeSpan.FromSeconds(1) : TimeSpan.Zero;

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
            catch (Exception problem) when (refusals.Contains(problem.HResult & 0xFFFF) && Stopwatch.GetElapsedTime(began) < Timeout)
            {
            }
    }
}
