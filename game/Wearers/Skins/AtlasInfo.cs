namespace Casolet.Wearers;

public partial class AtlasInfo
{
    /// <summary>The texture that contains the skin's images. Null until the skin is loaded.</summary>
    public Texture? texture { get; set; }

    /// <summary>Whether to destroy the texture together with the skin.</summary>
    public bool canBeDestroyed { get; set; }
}
