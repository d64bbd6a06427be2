using Casolet.Base;

namespace Casolet.Widgets;

public sealed class DynamicTextureSettings : RuntimeScriptableSingleton<DynamicTextureSettings>
{
    [DataIgnore]
    public Func<DynamicTextureHolder, IAdapter?> CreateAdapterDelegate { get; set; } = CreateAdapterDefault;

    /// <summary>Whether new image components automatically load the texture at their asset path.</summary>
    public bool enableSetByGivenAssetOnAwake { get; set; }

    /// <summary>Returns an adapter that changes the object's image, or null if the object can't show one.</summary>
    public static IAdapter? CreateAdapterDefault(DynamicTextureHolder holder)
    {
        var thing = holder.Object;
        if (thing.Get<Image>() is { } image)
            return new ImageAdapter(holder, image);
        if (thing.Get<RawImage>() is { } rawImage)
            return new RawImageAdapter(holder, rawImage);
        if (thing.Get<MeshRenderer>() is { } mesh)
            return new MeshRendererAdapter(holder, mesh);
        return thing.Get<SpriteRenderer>() is { } renderer ? new SpriteRendererAdapter(holder, renderer) : null;
    }
}
