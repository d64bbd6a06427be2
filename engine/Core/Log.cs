namespace Casolet.Engine;

public enum LogLevel { Information, Warning, Error }

/// <summary>Writes messages to the console. If <see cref="IsOn"/> is false, only unexpected errors are written.</summary>
public static class Log
{
    public static bool IsOn { get; set; } = true;

    /// <summary>Raised for every message, even if the log is off.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>Number of errors logged with <see cref="UnexpectedError(string)"/> since the program started.</summary>
    public static int UnexpectedErrorCount { get; private set; }

    public static void Information(string text) => Write(LogLevel.Information, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>Logs an exception that doesn't stop the game.</summary>
    /// <param name="where">The code that threw the exception.</param>
    public static void UnexpectedError(string where, Exception problem) => UnexpectedError($"{where}: {problem}");

    public static void UnexpectedError(string text)
    {
        UnexpectedErrorCount++;
        Written?.Invoke(LogLevel.Error, text);
        Print(Console.Error, $"[Engine] {text}");
    }

    static void Write(LogLevel level, string text)
    {
        Written?.Invoke(level, text);
        if (IsOn)
            Print(Console.Out, text);
    }

    // Ignores errors: the terminal may have been closed, or the output goes to a file and the disk is full.
    static void Print(TextWriter output, string text)
    {
        try
        {
            output.WriteLine(text);
        }
        catch (IOException)
        {
        }
    }
}
