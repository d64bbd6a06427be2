using System.Collections;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>One picture in English, another one in all other languages.</summary>
public sealed class CultureImage : Image, ICulturable
{
    public Sprite? defaultLangSprite;
    public Sprite? otherLangSprite;

    public void OnLanguageSwitched() => Sprite = ((ICulturable)this).IsDefaultLanguage ? defaultLangSprite : otherLangSprite;

    protected override IEnumerator? Start()
    {
        OnLanguageSwitched();
        return null;
    }
}
