namespace Casolet.Engine;

/// <summary>
/// A data asset that lists fonts in order of preference. Can be loaded as a <see cref="FontChain"/>. Example:
/// <c>FontData { fonts=[Fonts/Latin.ttf Fonts/Arabic.ttf] }</c>.
/// </summary>
public sealed class FontData : DataAsset, IAssetContainer
{
    FontChain? chain;

    public Font[] fonts = [];

    /// <summary>How much wider the strokes of the preferred font are drawn, as a fraction of the font size. Fallback fonts don't change.</summary>
    public float boldness;

    protected internal override void Loaded()
    {
        if (fonts.Length > 0)
            fonts[0].Boldness = boldness;
    }

    public Asset? As(Type type) =>
        type == typeof(FontChain) ? chain ??= new FontChain(fonts) { Name = Name }
        : type == typeof(Font) ? fonts.FirstOrDefault()
        : null;
}
