using System.Text;

namespace Casolet.Launcher;

/// <summary>What the program says when it can't go on, in the player's language. It needs no file: any of them may be what is missing.</summary>
public static class Troubles
{
    const string Fallback = "English";

    static readonly Dictionary<(string Key, string Language), string> texts = Read();

    public static string Say(string key) =>
        texts.GetValueOrDefault((key, LaunchLocaleSystem.CurrentLanguage)) ?? texts[(key, Fallback)];

    // The same cards that the game's table is made of: a key, and below it a line for each language.
    static Dictionary<(string, string), string> Read()
    {
        var read = new Dictionary<(string, string), string>();
        using var reader = new StreamReader(typeof(Troubles).Assembly.GetManifestResourceStream("Troubles")!, Encoding.UTF8);
        var key = "";
        while (reader.ReadLine() is { } line)
            if (line.StartsWith("    ", StringComparison.Ordinal) && line.Trim().Split(' ', 2) is [var language, var text])
                read[(key, language)] = text.TrimStart();
            else
                key = line;
        return read;
    }
}
