namespace Casolet.Engine;

public enum LogLevel { Information, Warning, Error }

/// <summary>The game's log, which a normal run switches off, and the engine's own faults, which always show.</summary>
public static class Log
{
    public static bool IsOn { get; set; } = true;

    /// <summary>Hears every message, also while the log is off.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>How many faults the engine or its guests have had since the start.</summary>
    public static int Faults { get; private set; }

    public static void Information(string text) => Write(LogLevel.Information, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>Something threw where play must go on: the message says in what, and the program continues.</summary>
    public static void Fault(string where, Exception problem) => Fault($"{where}: {problem}");

    public static void Fault(string text)
    {
        Faults++;
        Written?.Invoke(LogLevel.Error, text);
        Console.Error.WriteLine($"[Engine] {text}");
    }

    static void Write(LogLevel level, string text)
    {
        Written?.Invoke(level, text);
        if (IsOn)
            Console.WriteLine(text);
    }
}
