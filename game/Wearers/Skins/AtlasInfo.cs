using Casolet.Engine;

namespace Casolet.Wearers;

public partial class AtlasInfo
{
    /// <summary>The pixels, once they are loaded.</summary>
    public Texture? texture { get; set; }

    /// <summary>Whether the texture ends with the skin.</summary>
    public bool canBeDestroyed { get; set; }
}
