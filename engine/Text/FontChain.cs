namespace Casolet.Engine;

/// <summary>Fonts in order of preference. Each character uses the first font that contains it.</summary>
public sealed class FontChain(params Font[] fonts) : Asset
{
    static readonly HashSet<int> missing = [];

    /// <summary>The fonts of texts that don't specify any.</summary>
    public static FontChain Default { get; set; } = new();

    public Font[] Fonts { get; } = fonts;

    public Font Main =>
        Fonts.Length > 0 ? Fonts[0] : throw new InvalidOperationException("No font is loaded: set FontChain.Default before drawing text");

    /// <summary>Returns the first font that contains the character, or the main font if none does. Logs each missing character once.</summary>
    /// <param name="text">The text that contains the character, for the log message.</param>
    public Font For(int code, string text)
    {
        foreach (var font in Fonts)
            if (font.HasCharacter(code))
                return font;
        if (code >= ' ' && missing.Add(code))
            Log.UnexpectedError($"No font contains \"{char.ConvertFromUtf32(code)}\" (U+{code:X4}), which is used in \"{text}\"");
        return Main;
    }
}
