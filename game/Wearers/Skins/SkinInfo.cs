using Casolet.Engine;

namespace Casolet.Wearers;

public partial class SkinInfo
{
    /// <summary>Gives back the textures that are its own; what is left is an empty skin.</summary>
    public void Dispose()
    {
        foreach (var atlas in atlases.Values)
            if (atlas.canBeDestroyed && atlas.texture.Exists())
                atlas.texture.Destroy();
        atlases.Clear();
        slots.Clear();
    }
}
