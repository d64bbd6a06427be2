namespace Casolet.Widgets;

/// <summary>An image with one sprite for English and another one for all other languages.</summary>
public sealed class CultureImage : Image, ICulturable
{
    public Sprite? defaultLangSprite;
    public Sprite? otherLangSprite;

    public void OnLanguageSwitched() => Sprite = ((ICulturable)this).IsDefaultLanguage ? defaultLangSprite : otherLangSprite;

    protected override void Start() => OnLanguageSwitched();
}
