using Casolet.Base;

namespace Casolet.Sound;

public enum LogTag { All, SystemLog, EventLog, SubEventLog, SoundLog, TestLog, CaptureLog }

/// <summary>Log of the sound library. Each line starts with its category, see <see cref="LogTag"/>.</summary>
public static class SoundLog
{
    const string DefaultColor = "#EE8404";

    /// <summary>Whether anything is logged. Check this before building a message that is expensive to create.</summary>
    public static bool IsOn => SoundGlobalSetting.Instance is { audioLog: true } && SettingReader.ScriptableObject is { IsLogEnabled: true };

    public static void Log(string message, LogTag tag)
    {
        if (IsOn)
            Engine.Log.Information(LogFormat(AddTag(message, tag), GetColor(tag)));
    }

    public static void LogWarning(string message, LogTag tag)
    {
        if (IsOn)
            Engine.Log.Warning(AddTag(message, tag));
    }

    public static void LogError(string message, LogTag tag)
    {
        if (IsOn)
            Engine.Log.Error(AddTag(message, tag));
    }

    public static string GetLogTagStr(LogTag tag) => tag switch
    {
        LogTag.SystemLog => "系统日志",
        LogTag.EventLog => "事件日志",
        LogTag.SubEventLog => "子事件日志",
        LogTag.SoundLog => "音效日志",
        LogTag.TestLog => "测试日志",
        LogTag.CaptureLog => "捕获日志",
        _ => "",
    };

    /// <summary>Wraps each line in a color tag.</summary>
    public static string LogFormat(string text, string color) =>
        color.Length == 0 ? text
        : text.Contains('\n') ? string.Concat(text.Split('\n').Select(line => $"<color={color}>{line}</color>\n"))
        : $"<color={color}>{text}</color>";

    static string AddTag(string message, LogTag tag) => $"{GetLogTagStr(tag)} : {message}";

    static string GetColor(LogTag tag) => tag switch
    {
        LogTag.SystemLog => "#9579E7",
        LogTag.EventLog => "#E0D77C",
        LogTag.SubEventLog => "#8980EF",
        LogTag.SoundLog or LogTag.CaptureLog => "#7AD2C4",
        LogTag.TestLog => "#ffffff",
        _ => DefaultColor,
    };
}
