using Casolet.Base;

namespace Casolet.Launcher;

/// <summary>Switches a text to the font for a language, and to that font's material with the same outline and shadow as before.</summary>
public sealed class TextFont(Text text)
{
    static readonly Dictionary<string, FontChain> fonts = [];
    static readonly Dictionary<string, TextMaterial?> materials = [];

    string lastPath = "";

    public static string GetFontPathByLanguage(string languageCode) => $"Fonts/{GetFontName(languageCode)} SDF.asset";

    public static string GetFontMaterialPathByLanguage(string languageCode, string materialSuffix) =>
        $"Fonts/{GetFontName(languageCode)} SDF {materialSuffix}.mat";

    /// <summary>Sets the font for a language. Returns false if the text already has it, or if it can't be loaded.</summary>
    public bool Change(string languageCode)
    {
        var path = GetFontPathByLanguage(languageCode);
        if (path == lastPath || Load(path) is not { } font)
            return false;
        lastPath = path;
        text.Fonts = font;
        if (text.TextMaterial?.Name is { } worn && worn.LastIndexOf(' ') is var cut and >= 0 && cut + 1 < worn.Length)
            ChangeMaterial(languageCode, worn[(cut + 1)..]);
        return true;
    }

    public void ChangeMaterial(string languageCode, string materialSuffix)
    {
        var path = GetFontMaterialPathByLanguage(languageCode, materialSuffix);
        if (!materials.TryGetValue(path, out var material))
            materials[path] = material = LaunchResourceUtil.LoadAsset<TextMaterial>(path);
        if (material != null)
            text.TextMaterial = material;
    }

    static FontChain? Load(string path)
    {
        if (fonts.TryGetValue(path, out var font))
            return font;
        if (LaunchResourceUtil.LoadAsset<FontChain>(path) is { } loaded)
            return fonts[path] = loaded;
        Log.Warning($"Font asset not found at path: {path}");
        return null;
    }

    static string GetFontName(string languageCode) => Enum.TryParse<VTLanguage>(languageCode, true, out var language) ? language switch
    {
        VTLanguage.Arabic or VTLanguage.Turkish => "NotoSansArabic-Bold",
        VTLanguage.Thai => "NotoSansThai-Bold",
        _ => "SourceHanSansSC-Bold",
    } : "SourceHanSansSC-Bold";
}
