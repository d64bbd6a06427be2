using System.Diagnostics;

/// <summary>Runs the program Casolet.Crash, which kills itself while it saves files, to simulate a power failure. Waits until it has ended.</summary>
public static class CrashTestProcess
{
    /// <param name="words">Command line arguments, see Program.cs.</param>
    /// <returns>The program's output. HasEnded is true if it finished successfully, and false if it failed or was killed.</returns>
    public static (string Output, string Errors, bool HasEnded) Run(params object[] words)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(CrashTestProcess).Assembly.Location, .. words.Select(static word => $"{word}")])
        {
            RedirectStandardError = true,
            RedirectStandardOutput = true,
        };
        using var process = Process.Start(start)!;
        var errors = process.StandardError.ReadToEndAsync();
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (output, errors.Result, process.ExitCode == 0);
    }
}
