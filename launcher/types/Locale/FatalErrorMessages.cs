using System.Text;

namespace Casolet.Launcher;

/// <summary>Messages for fatal errors, in the player's language. They are embedded in the assembly, because any file may be missing.</summary>
public static class FatalErrorMessages
{
    const string Fallback = "English";

    static readonly Dictionary<(string Key, string Language), string> texts = Read();

    public static string GetText(string key) =>
        texts.GetValueOrDefault((key, LaunchLocaleSystem.CurrentLanguage)) ?? texts[(key, Fallback)];

    // Reads the error messages. In the file, each key is followed by an indented line for each language.
    static Dictionary<(string, string), string> Read()
    {
        var read = new Dictionary<(string, string), string>();
        using var reader = new StreamReader(typeof(FatalErrorMessages).Assembly.GetManifestResourceStream("Troubles")!, Encoding.UTF8);
        var key = "";
        while (reader.ReadLine() is { } line)
            if (line.StartsWith("    ", StringComparison.Ordinal) && line.Trim().Split(' ', 2) is [var language, var text])
                read[(key, language)] = text.TrimStart();
            else
                key = line;
        return read;
    }
}
