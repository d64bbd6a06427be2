using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Shows a sprite from an atlas on the object to which this component belongs.</summary>
public sealed class DynamicTextureHolder : Component
{
    const float UnitsPerPixel = .01f;

    /// <summary>
    /// Loads the atlas for a component from its <see cref="dynAssetPath"/>.
    /// Only called if <see cref="DynamicTextureSettings.enableSetByGivenAssetOnAwake"/> is set.
    /// </summary>
    public static Func<string, DynamicTextureHolder, DynamicTexture?>? setByGivenAssetOnAwake { get; set; }

    public DynamicTexture? dynamicTexture;

    public string dynAssetPath = "";
    public bool ignoreSetByGivenAssetOnAwake;

    /// <summary>Index of the mesh material that gets the texture. -1 for none.</summary>
    public int materialIndex = -1;

    /// <summary>Whether to resize the object to the sprite's original size.</summary>
    public bool isAutoNativeSize;

    /// <summary>Whether a <see cref="RawImage"/> has the original size of its image, even if the texture is stored at a reduced size.</summary>
    public bool useOriginSize;

    /// <summary>Whether to move the object to compensate for the trimmed borders of the image.</summary>
    public bool autoApplyOffset;

    public string nameId = "_MainTex";

    string _spriteName = "";
    IAdapter? _adapter;
    Vector3? originalPosition;

    /// <summary>The atlas. Setting another one clears the name of the sprite.</summary>
    [DataIgnore]
    public DynamicTexture? dynamicTextureAsset
    {
        get => dynamicTexture;
        set
        {
            if (value != dynamicTexture)
                _spriteName = "";
            dynamicTexture = value;
            if (value?.texture is { } texture)
                currentAdapter?.SetTexture(texture, isAutoNativeSize);
        }
    }

    public string spriteName
    {
        get => _spriteName;
        set
        {
            _spriteName = value;
            if (dynamicTexture.Exists())
                currentAdapter?.SetSprite(dynamicTexture.GetSpriteInfo(value)?.CreateSprite(dynamicTexture.texture), isAutoNativeSize);
        }
    }

    public IAdapter? adapter => _adapter;

    public IAdapter? currentAdapter => _adapter ??= DynamicTextureSettings.Instance.CreateAdapterDelegate(this);

    public SpriteInfo? spriteInfo => dynamicTexture?.GetSpriteInfo(_spriteName);
    public Rect rect => spriteInfo?.rect ?? default;
    public Vector2 pivot => spriteInfo?.pivot ?? new(.5f);
    public Vector2 offset => dynamicTexture?.GetCenterOffset(adapter is RawImageAdapter) ?? default;
    public Texture? mainTexture => dynamicTexture?.texture;
    public bool IsUsingAtlas => dynamicTexture is { SpriteCount: > 1 };

    /// <summary>Shows a sprite of the atlas. By default, this is the sprite with the atlas's name.</summary>
    public void SetContent(DynamicTexture? dt, string? setSpriteName = null)
    {
        dynamicTextureAsset = dt;
        if (dt.Exists())
            spriteName = string.IsNullOrEmpty(setSpriteName) ? dt.Name : setSpriteName;
    }

    /// <summary>Removes the sprite and the reference to the atlas.</summary>
    public void Clear()
    {
        dynamicTextureAsset = null;
        currentAdapter?.SetSprite(null, false);
    }

    public void ApplyOffsetToPositionIfAuto()
    {
        if (!dynamicTexture.Exists() || IsUsingAtlas || !autoApplyOffset)
            return;
        originalPosition ??= Object.LocalPosition;
        var moved = new Vector2(Object.LocalScale.X, Object.LocalScale.Y) * offset * (Object.HasRect ? 1 : UnitsPerPixel);
        Object.LocalPosition = originalPosition.Value + new Vector3(moved, 0);
        if (!Object.HasRect)
            Object.LocalScale = new(dynamicTexture.texSizeScale);
    }

    public void RevertToOriginalPosition()
    {
        if (dynamicTexture.Exists() && !IsUsingAtlas && originalPosition is { } position)
            Object.LocalPosition = position;
    }

    public void ResetAdapter()
    {
        _adapter = null;
        dynamicTextureAsset = dynamicTexture;
        spriteName = _spriteName;
    }

    protected override void Created()
    {
        if (DynamicTextureSettings.Instance.enableSetByGivenAssetOnAwake && !ignoreSetByGivenAssetOnAwake)
            SetContent(setByGivenAssetOnAwake?.Invoke(dynAssetPath, this), spriteName);
        ApplyOffsetToPositionIfAuto();
    }
}
