using System.Numerics;

namespace Casolet.Widgets;

/// <summary>The content, font and offset of a text in one language.</summary>
[DataInclude]
public sealed class TextInfo
{
    /// <summary>Name of the language in lower case.</summary>
    public string langKey = "";

    /// <summary>Key of a translation, used if <see cref="text"/> is empty.</summary>
    public string key = "";

    public string text = "";
    public Font? font;
    public Vector2 offset;
}

/// <summary>A text whose content, font and position depend on the language.</summary>
public sealed class CultureText : Text, ICulturable
{
    public TextInfo defaultLangStr = new();
    public TextInfo[] otherLangStrs = [];

    /// <summary>Position of the text. Each language can add its own <see cref="TextInfo.offset"/>.</summary>
    public Vector2 originalPos;

    public static Func<FontChain?>? OnDefaultLangFontLoad { get; set; }
    public static Func<FontChain?>? OnOtherLangFontLoad { get; set; }

    /// <summary>Returns the translation of a key. If this isn't set, the key itself is shown.</summary>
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

    protected override void Start() => OnLanguageSwitched();
}
