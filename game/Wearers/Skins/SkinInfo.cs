namespace Casolet.Wearers;

public partial class SkinInfo
{
    /// <summary>Destroys the textures that belong to the skin. The skin is empty afterwards.</summary>
    public void Dispose()
    {
        foreach (var atlas in atlases.Values)
            if (atlas.canBeDestroyed && atlas.texture.Exists())
                atlas.texture.Destroy();
        atlases.Clear();
        slots.Clear();
    }
}
