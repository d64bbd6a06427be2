using System.Diagnostics;

/// <summary>This program as tests start it, beside themselves.</summary>
public static class CrashProgram
{
    /// <param name="words">Those of its command line.</param>
    /// <returns>What it has said, and whether it came to its end before something killed it.</returns>
    public static (string Output, string Errors, bool HasEnded) Run(params object[] words)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(CrashProgram).Assembly.Location, .. words.Select(static word => $"{word}")])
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
