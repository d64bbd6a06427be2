namespace Casolet.Engine;

/// <summary>Fonts in the order in which they are asked for a character.</summary>
public sealed class FontChain : Asset
{
    static readonly HashSet<int> missing = [];

    public FontChain(params Font[] fonts) => Fonts = fonts;

    /// <summary>What texts wear that name no font of their own.</summary>
    public static FontChain Default { get; set; } = new();

    public Font[] Fonts { get; }

    public Font Main =>
        Fonts.Length > 0 ? Fonts[0] : throw new InvalidOperationException("There is no font: set FontChain.Default before texts are drawn");

    /// <summary>The first font that has the character. One that none has is told once, with the text in which it stood.</summary>
    public Font For(int code, string text)
    {
        foreach (var font in Fonts)
            if (font.Has(code))
                return font;
        if (code >= ' ' && missing.Add(code))
            Log.Fault($"No font has \"{char.ConvertFromUtf32(code)}\" (U+{code:X4}), which stands in \"{text}\"");
        return Main;
    }
}
