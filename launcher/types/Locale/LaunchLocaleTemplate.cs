using Casolet.Config;

namespace Casolet.Launcher;

/// <summary>A text of the launcher in one language. The texts of other languages are skipped while loading.</summary>
public sealed class LaunchLocaleTemplate : IRawData, IKey
{
    static readonly string[] languages =
    [
        "ChineseTraditional", "English", "Russian", "Japanese", "Korean", "Portuguese", "Spanish",
        "Vietnamese", "Thai", "Indonesian", "Turkish", "Arabic", "German", "French",
    ];

    readonly string?[] texts = new string?[languages.Length];

    public string key = "";
    public string? current;

    public string GetKey() => key;

    public void UpdateFromStreamUseLanguage(BinaryReader reader, string language)
    {
        key = reader.ReadString();
        current = reader.ReadString();
        for (var i = 0; i < languages.Length; i++)
            if ((texts[i] = reader.ReadLanguageField(language)) is { } text)
                current = text;
    }

    public void WriteToStream(BinaryWriter writer)
    {
        writer.Write(key);
        writer.Write(current ?? "");
        for (var i = 0; i < languages.Length; i++)
            writer.WriteLanguageField(languages[i], texts[i]);
    }
}

public sealed class LaunchLocaleTemplateByte : TableCollection<LaunchLocaleTemplateByte, LaunchLocaleTemplate>
{
    // The default would be the name of this class, but the file has a different name.
    protected override string FileName => "LocaleTemplateByte";
}
