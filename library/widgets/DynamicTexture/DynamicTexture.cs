using System.Numerics;

namespace Casolet.Widgets;

/// <summary>An atlas: a texture with named sprites. A path like "Atlas/Icons.dyn#Chair" loads a single sprite.</summary>
public sealed class DynamicTexture : DataAsset, IAssetContainer
{
    Dictionary<string, SpriteInfo>? _spriteInfoMap;

    public Texture? texture;
    public List<SpriteInfo> spriteInfos = [];
    public float width;
    public float height;
    public float originWidth;
    public float originHeight;

    /// <summary>Factor by which the texture is enlarged when it is shown, because it is stored at a reduced size.</summary>
    public float texSizeScale = 1;

    /// <summary>How far the image's center moved when its transparent borders were trimmed, in pixels.</summary>
    public Vector2 offset;

    public float pixelsPerUnit = 100;

    /// <summary>Default tint, for sprites that are drawn in white.</summary>
    public Color baseColor = Color.White;

    /// <summary>Whether the sprites show a detail that is never tinted, such as the collar of a dress.</summary>
    public bool keepsColors;

    public Vector2 currentSize { get => new(width, height); set => (width, height) = (value.X, value.Y); }
    public Vector2 originSize { get => new(originWidth, originHeight); set => (originWidth, originHeight) = (value.X, value.Y); }
    public bool IsTrimValid => offset != Vector2.Zero;
    public int SpriteCount => spriteInfos.Count;

    IEnumerable<Asset> IAssetContainer.SubAssets => spriteInfos.Select(info => info.CreateSprite(texture)).OfType<Asset>();

    public SpriteInfo? RectAt(int index) => spriteInfos.ElementAtOrDefault(index);

    public bool Contains(string spriteName) => Map.ContainsKey(spriteName);

    public SpriteInfo? GetSpriteInfo(string spriteName) => Map.GetValueOrDefault(spriteName);

    /// <summary>Returns the sprites whose names contain all words of <paramref name="match"/>.</summary>
    public List<SpriteInfo> GetListOfSprites(string? match)
    {
        if (string.IsNullOrEmpty(match))
            return spriteInfos;
        var words = match.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return spriteInfos.FindAll(info => info.name.Length > 0 && words.All(word => info.name.Contains(word, StringComparison.OrdinalIgnoreCase)));
    }

    public Vector2 GetCenterOffset(bool isTexOffset)
    {
        if (!isTexOffset || RectAt(0) is not { } first)
            return offset;
        var difference = (currentSize - first.rect.Size) * texSizeScale / 2;
        return new(offset.X + difference.X, offset.Y - difference.Y);
    }

    public void Add(string spriteName, Rect rect, Texture texture2D)
    {
        spriteInfos.Add(new SpriteInfo
        {
            name = spriteName,
            rect = rect,
            texture = texture2D,
            originWidth = texture2D.Width,
            originHeight = texture2D.Height,
        });
        _spriteInfoMap = null;
    }

    /// <summary>Removes the first sprite with this name.</summary>
    public void Remove(string spriteName)
    {
        if (spriteInfos.FindIndex(info => info.name == spriteName) is var index and >= 0)
            spriteInfos.RemoveAt(index);
        _spriteInfoMap = null;
    }

    public void Remove(SpriteInfo selected) => Remove(selected.name);

    public void Remove(IEnumerable<SpriteInfo> selects)
    {
        foreach (var selected in selects.ToArray())
            Remove(selected);
    }

    // If several sprites have the same name, the last one is used.
    Dictionary<string, SpriteInfo> Map
    {
        get
        {
            if (_spriteInfoMap == null)
            {
                _spriteInfoMap = [];
                foreach (var info in spriteInfos)
                    _spriteInfoMap[info.name] = info;
            }
            return _spriteInfoMap;
        }
    }
}

/// <summary>A sprite of an atlas, and its area on the texture.</summary>
[DataInclude]
public sealed class SpriteInfo
{
    public string name = "";

    /// <summary>Area on the texture, in pixels from the lower left corner. If it is empty, the whole texture is used.</summary>
    public Rect rect;

    /// <summary>Widths of the borders that aren't stretched: left, bottom, right, top.</summary>
    public Vector4 border;

    public Vector2 pivot = new(.5f);
    public float pixelsPerUnit = 100;

    /// <summary>Original size of the sprite, at which the UI shows it.</summary>
    public int originWidth;
    public int originHeight;

    [DataIgnore]
    public Sprite? sprite;

    /// <summary>Texture of a sprite that was added at run time, otherwise null.</summary>
    [DataIgnore]
    public Texture? texture;

    /// <summary>Set after the area or the pivot has changed, so that the sprite is created again.</summary>
    [DataIgnore]
    public bool isDirty;

    /// <summary>Returns the cached sprite, or creates it. If <see cref="rect"/> extends beyond the texture, that part is cut off.</summary>
    public Sprite? CreateSprite(Texture? texture, bool forceReload = false)
    {
        if (!texture.Exists())
            return null;
        if (!forceReload && !isDirty && sprite.Exists() && sprite.Texture.Exists())
            return sprite;
        isDirty = false;
        var size = rect.Width == 0 || rect.Height == 0 ? texture.Size : rect.Size;
        var from = Vector2.Max(rect.Min, Vector2.Zero);
        var to = Vector2.Min(rect.Min + size, texture.Size);
        if (pixelsPerUnit == 0)
            pixelsPerUnit = 100;
        return sprite = new Sprite(texture, Rect.FromCorners(from, to), pivot, pixelsPerUnit)
        {
            Name = name.Length > 0 ? name : texture.Name,
            Border = border,
        };
    }
}
