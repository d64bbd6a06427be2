namespace Casolet.Widgets;

/// <summary>An image that shows a sprite of an atlas, selected by name.</summary>
public sealed class AtlasImage : Image
{
    const string CloneSuffix = "(Clone)";

    string m_SpriteName = "";
    string _lastSpriteName = "";
    DynamicTexture? m_SpriteAtlas;

    public string spriteName
    {
        get => m_SpriteName;
        set
        {
            m_SpriteName = value;
            SetMaterialDirty();
        }
    }

    public DynamicTexture? spriteAtlas
    {
        get => m_SpriteAtlas;
        set
        {
            if (m_SpriteAtlas == value)
                return;
            m_SpriteAtlas = value;
            // Forget the last name, because it refers to a different sprite in the new atlas.
            _lastSpriteName = "";
            SetMaterialDirty();
        }
    }

    public override Sprite? Sprite
    {
        get => base.Sprite;
        set
        {
            base.Sprite = value;
            SetMaterialDirty();
        }
    }

    /// <summary>Updates the image, so that it shows the atlas sprite whose name is <see cref="spriteName"/>.</summary>
    public void SetMaterialDirty()
    {
        if (_lastSpriteName == m_SpriteName && Sprite.Exists())
            m_SpriteName = Sprite.Name.Replace(CloneSuffix, "");
        if (_lastSpriteName == m_SpriteName)
            return;
        _lastSpriteName = m_SpriteName;
        base.Sprite = m_SpriteAtlas.Exists() ? m_SpriteAtlas.GetSpriteInfo(m_SpriteName)?.CreateSprite(m_SpriteAtlas.texture) : null;
    }

    protected override void Fill(DrawList list, Color32 shown)
    {
        if (Sprite.Exists())
            base.Fill(list, shown);
    }
}
