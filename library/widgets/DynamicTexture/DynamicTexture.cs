using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>One texture and the named sprites on it. Paths like "Atlas/Icons.dyn#Chair" lead to a single one.</summary>
public sealed class DynamicTexture : DataAsset, IAssetSource
{
    Dictionary<string, SpriteInfo>? _spriteInfoMap;

    public Texture? texture;
    public List<SpriteInfo> spriteInfos = [];
    public float width;
    public float height;
    public float originWidth;
    public float originHeight;

    /// <summary>How much larger the picture is shown than it is stored.</summary>
    public float texSizeScale = 1;

    /// <summary>By how much trimming has moved the picture's middle.</summary>
    public Vector2 offset;

    public float pixelsPerUnit = 100;

    /// <summary>What white pictures are dyed with until somebody wants another color.</summary>
    public Color baseColor = Color.White;

    /// <summary>Nobody dyes its pictures, also when the rest of the thing is dyed.</summary>
    public bool keepsColors;

    public Vector2 currentSize { get => new(width, height); set => (width, height) = (value.X, value.Y); }
    public Vector2 originSize { get => new(originWidth, originHeight); set => (originWidth, originHeight) = (value.X, value.Y); }
    public bool IsTrimValid => offset != Vector2.Zero;
    public int SpriteCount => spriteInfos.Count;

    IEnumerable<Asset> IAssetSource.SubAssets => spriteInfos.Select(info => info.CreateSprite(texture)).OfType<Asset>();

    public SpriteInfo? RectAt(int index) => spriteInfos.ElementAtOrDefault(index);

    public bool Contains(string spriteName) => Map.ContainsKey(spriteName);

    public SpriteInfo? GetSpriteInfo(string spriteName) => Map.GetValueOrDefault(spriteName);

    /// <summary>The sprites whose names hold all of the words.</summary>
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

    /// <summary>Takes out the first sprite of that name.</summary>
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

    // Of several sprites with one name the last one counts.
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

/// <summary>A sprite on the texture.</summary>
[Wired]
public sealed class SpriteInfo
{
    public string name = "";

    /// <summary>In pixels from the lower left corner; all of the texture when it is empty.</summary>
    public Rect rect;

    /// <summary>Left, bottom, right, top: what isn't stretched.</summary>
    public Vector4 border;

    public Vector2 pivot = new(.5f);
    public float pixelsPerUnit = 100;

    /// <summary>The size at which interfaces show it.</summary>
    public int originWidth;
    public int originHeight;

    [NotWired]
    public Sprite? sprite;

    /// <summary>What it was added with, if that was done while the program runs.</summary>
    [NotWired]
    public Texture? texture;

    /// <summary>Its place or pivot has changed: the next one who asks gets a new sprite.</summary>
    [NotWired]
    public bool isDirty;

    /// <summary>Makes the sprite once, as much of it as lies on the texture.</summary>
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
        return sprite = new Sprite(texture, Rect.Between(from, to), pivot, pixelsPerUnit)
        {
            Name = name.Length > 0 ? name : texture.Name,
            Border = border,
        };
    }
}
