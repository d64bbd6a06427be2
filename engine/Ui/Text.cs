using System.Numerics;

namespace Casolet.Engine;

/// <summary>Draws text into a rectangle on a canvas.</summary>
public class Text : Graphic
{
    readonly TextLayout layout = new();
    bool needsLayout = true;
    (Vector2 Room, Color32 Color, FontChain? Fonts) lastLayoutInputs;

    /// <summary>Raised after the text is laid out. Handlers can move the corners of its characters.</summary>
    public event Action<TextLayout>? LaidOut;

    /// <summary>The text. Setting it resets <see cref="VisibleLength"/>, so that the whole text is visible.</summary>
    public string Value
    {
        get;
        set
        {
            Change(ref field, value ?? "");
            VisibleLength = int.MaxValue;
        }
    } = "";

    /// <summary>Number of characters that are drawn. The others keep their space, so that nothing moves while a text appears gradually.</summary>
    public int VisibleLength { get; set => Change(ref field, value); } = int.MaxValue;

    /// <summary>The fonts of the text. Null for <see cref="FontChain.Default"/>.</summary>
    public FontChain? Fonts { get; set => Change(ref field, value); }

    /// <summary>Outline and shadow of the text. Null for none.</summary>
    public TextMaterial? TextMaterial { get; set => Change(ref field, value); }

    public float Size { get; set => Change(ref field, value); } = 36;

    /// <summary>The smallest font size to which the text is shrunk to fit its rectangle. 0 to never shrink it.</summary>
    public float MinSize { get; set => Change(ref field, value); }

    public TextAlignment Alignment { get; set => Change(ref field, value); } = TextAlignment.Center;
    public bool Wraps { get; set => Change(ref field, value); } = true;

    /// <summary>The position of each character of the text.</summary>
    public TextLayout Layout
    {
        get
        {
            Refresh();
            return layout;
        }
    }

    TextStyle Style => new(Fonts.Exists() ? Fonts : FontChain.Default, Size, Alignment)
    {
        Wraps = Wraps,
        MinSize = MinSize,
    };

    /// <summary>Lays out the text again before the next frame, even if nothing has changed. Raises <see cref="LaidOut"/>.</summary>
    public void ForceLayout()
    {
        needsLayout = true;
        Scene.Changed();
    }

    public override Vector2 GetPreferredSize(float width) => new TextLayout().Measure(Value, Style, width);

    protected override void Fill(DrawList list)
    {
        Refresh();
        var area = Object.Rect;
        layout.Draw(list, Matrix3x2.CreateTranslation(area.Center) * Object.WorldMatrix, TextMaterial.Exists() ? TextMaterial : null);
    }

    void Refresh()
    {
        var style = Style;
        var wanted = (Object.Size, ShownColor, style.Fonts);
        if (!needsLayout && lastLayoutInputs == wanted)
            return;
        needsLayout = false;
        lastLayoutInputs = wanted;
        layout.Build(Value, style, wanted.Size, wanted.ShownColor, TextMaterial.Exists() ? TextMaterial : null, VisibleLength);
        LaidOut?.Invoke(layout);
    }

    void Change<T>(ref T field, T to)
    {
        if (!TryChange(ref field, to))
            return;
        Redraw();
        needsLayout = true;
        MarkForLayout();
    }
}
