using System.Numerics;

namespace Casolet.Engine;

/// <summary>Draws text into a rectangle on a canvas.</summary>
public class Text : Graphic
{
    readonly TextLayout layout = new();
    string value = "";
    int visibleLength = int.MaxValue;
    FontChain? fonts;
    TextMaterial? textMaterial;
    float size = 36;
    float minSize;
    TextAlignment alignment = TextAlignment.Center;
    bool wraps = true;
    bool needsLayout = true;
    (Vector2 Room, Color32 Color, FontChain? Fonts) lastLayoutInputs;

    /// <summary>Raised after the text is laid out. Handlers can move the corners of its characters.</summary>
    public event Action<TextLayout>? LaidOut;

    /// <summary>The text. Setting it resets <see cref="VisibleLength"/>, so that the whole text is visible.</summary>
    public string Value
    {
        get => value;
        set
        {
            Change(ref this.value, value ?? "");
            VisibleLength = int.MaxValue;
        }
    }

    /// <summary>Number of characters that are drawn. The others keep their space, so that nothing moves while a text appears gradually.</summary>
    public int VisibleLength { get => visibleLength; set => Change(ref visibleLength, value); }

    /// <summary>The fonts of the text. Null for <see cref="FontChain.Default"/>.</summary>
    public FontChain? Fonts { get => fonts; set => Change(ref fonts, value); }

    /// <summary>Outline and shadow of the text. Null for none.</summary>
    public TextMaterial? TextMaterial { get => textMaterial; set => Change(ref textMaterial, value); }

    public float Size { get => size; set => Change(ref size, value); }

    /// <summary>The smallest font size to which the text is shrunk to fit its rectangle. 0 to never shrink it.</summary>
    public float MinSize { get => minSize; set => Change(ref minSize, value); }

    public TextAlignment Alignment { get => alignment; set => Change(ref alignment, value); }
    public bool Wraps { get => wraps; set => Change(ref wraps, value); }

    /// <summary>The position of each character of the text.</summary>
    public TextLayout Layout
    {
        get
        {
            Refresh();
            return layout;
        }
    }

    TextStyle Style => new(fonts.Exists() ? fonts : FontChain.Default, size, alignment)
    {
        Wraps = wraps,
        MinSize = minSize,
    };

    /// <summary>Lays out the text again before the next frame, even if nothing has changed. Raises <see cref="LaidOut"/>.</summary>
    public void ForceLayout()
    {
        needsLayout = true;
        Scene.Changed();
    }

    public override Vector2 GetPreferredSize(float width) => new TextLayout().Measure(value, Style, width);

    protected override void Fill(DrawList list)
    {
        Refresh();
        var area = Object.Rect;
        layout.Draw(list, Matrix3x2.CreateTranslation(area.Center) * Object.WorldMatrix, textMaterial.Exists() ? textMaterial : null);
    }

    void Refresh()
    {
        var style = Style;
        var wanted = (Object.Size, ShownColor, style.Fonts);
        if (!needsLayout && lastLayoutInputs == wanted)
            return;
        needsLayout = false;
        lastLayoutInputs = wanted;
        layout.Build(value, style, wanted.Size, wanted.ShownColor, textMaterial.Exists() ? textMaterial : null, visibleLength);
        LaidOut?.Invoke(layout);
    }

    void Change<T>(ref T field, T to)
    {
        if (EqualityComparer<T>.Default.Equals(field, to))
            return;
        field = to;
        Redraw();
        needsLayout = true;
        MarkForLayout();
    }
}
