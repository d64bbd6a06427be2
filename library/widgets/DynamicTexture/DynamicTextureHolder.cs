using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Shows a sprite of an atlas, or all of it, on whatever its object draws with.</summary>
public sealed class DynamicTextureHolder : Component
{
    const float UnitsPerPixel = .01f;

    /// <summary>
    /// Fetches the atlas of a holder that names it by <see cref="dynAssetPath"/>.
    /// Whoever installs it switches it on in the settings.
    /// </summary>
    public static Func<string, DynamicTextureHolder, DynamicTexture?>? setByGivenAssetOnAwake { get; set; }

    public DynamicTexture? dynamicTexture;

    public string dynAssetPath = "";
    public bool ignoreSetByGivenAssetOnAwake;

    /// <summary>Which material of a mesh gets the texture.</summary>
    public int materialIndex = -1;

    /// <summary>Gives the object the sprite's own size.</summary>
    public bool isAutoNativeSize;

    /// <summary>Sizes a raw image by the atlas instead of its texture.</summary>
    public bool useOriginSize;

    /// <summary>Moves the object by what trimming has cut off.</summary>
    public bool autoApplyOffset;

    public string nameId = "_MainTex";

    string _spriteName = "";
    IAdapter? _adapter;
    Vector3? originalPosition;

    /// <summary>Another atlas forgets the sprite.</summary>
    [NotWired]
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

    /// <summary>Without a name, the sprite that is called like the atlas.</summary>
    public void SetContent(DynamicTexture? dt, string? setSpriteName = null)
    {
        dynamicTextureAsset = dt;
        if (dt.Exists())
            spriteName = string.IsNullOrEmpty(setSpriteName) ? dt.Name : setSpriteName;
    }

    /// <summary>Shows nothing, and lets go of the atlas.</summary>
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
        var moved = new Vector2(Object.LocalScale.X, Object.LocalScale.Y) * offset * (Object.IsRect ? 1 : UnitsPerPixel);
        Object.LocalPosition = originalPosition.Value + new Vector3(moved, 0);
        if (!Object.IsRect)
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
