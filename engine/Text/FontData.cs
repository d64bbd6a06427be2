namespace Casolet.Engine;

/// <summary>
/// Fonts in the order in which they are asked for a sign; who loads it gets the chain. As text:
/// <c>FontData { fonts=[Fonts/Latin.ttf Fonts/Arabic.ttf] }</c>.
/// </summary>
public sealed class FontData : DataAsset, IAssetSource
{
    FontChain? chain;

    public Font[] fonts = [];

    /// <summary>By how much the first font's letters are to be fatter than they are drawn, in shares of their size.</summary>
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
