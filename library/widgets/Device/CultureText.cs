using System.Collections;
using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>What a text is in one language.</summary>
[Wired]
public sealed class TextInfo
{
    /// <summary>The language's name in small letters.</summary>
    public string langKey = "";

    /// <summary>Looked up where there is no text.</summary>
    public string key = "";

    public string text = "";
    public Font? font;
    public Vector2 offset;
}

/// <summary>A text with its words, font and place for each language.</summary>
public sealed class CultureText : Text, ICulturable
{
    public TextInfo defaultLangStr = new();
    public TextInfo[] otherLangStrs = [];

    /// <summary>Where it stands in a language without an offset.</summary>
    public Vector2 originalPos;

    public static Func<FontChain?>? OnDefaultLangFontLoad { get; set; }
    public static Func<FontChain?>? OnOtherLangFontLoad { get; set; }

    /// <summary>Gives the text of a key. Without it, the key itself is shown.</summary>
    public static Func<string, string>? OnGetKeyValue { get; set; }

    public void OnLanguageSwitched()
    {
        ICulturable culture = this;
        var other = culture.IsDefaultLanguage ? null : Array.Find(otherLangStrs, info => info.langKey == culture.GetLanguageName());
        var info = other ?? defaultLangStr;
        Object.AnchoredPosition = originalPos + info.offset;
        Value = info.text.Length > 0 ? info.text : OnGetKeyValue?.Invoke(info.key) ?? info.key;
        Fonts = info.font != null ? new FontChain(info.font) : (other == null ? OnDefaultLangFontLoad : OnOtherLangFontLoad)?.Invoke();
    }

    protected override IEnumerator? Start()
    {
        OnLanguageSwitched();
        return null;
    }
}
