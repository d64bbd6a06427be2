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

    /// <summary>Called after each change by the methods below, so that tests can simulate a crash at that point.</summary>
    public static Action? AfterFileChange { get; set; }

    public static void Delete(string path) => Change(() => File.Delete(path));

    /// <summary>Moves a file and replaces any existing file at the destination.</summary>
    public static void Move(string from, string to) => Change(() => File.Move(from, to, overwrite: true));

    public static void WriteAllText(string path, string text) => Change(() => File.WriteAllText(path, text));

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

    /// <summary>Runs a file operation without retries. If the file or folder can't be accessed, calls a handler instead of throwing.</summary>
    public static void DoOnce(Action step, Action<Exception> onError)
    {
        try
        {
            step();
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            onError(problem);
        }
    }

    static void Change(Action step)
    {
        Do(step);
        AfterFileChange?.Invoke();
    }
}
