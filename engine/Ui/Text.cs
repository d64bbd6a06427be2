using System.Numerics;

namespace Casolet.Engine;

/// <summary>Letters in a rectangle of a canvas.</summary>
public class Text : Graphic
{
    readonly TextLayout layout = new();
    string value = "";
    FontChain? fonts;
    TextMaterial? letters;
    float size = 36;
    float leastSize;
    float lineSpacing = 1;
    TextAlignment alignment = TextAlignment.Center;
    bool wraps = true;
    bool isRightToLeft;
    bool isStale = true;
    (Vector2 Room, Color32 Color) laidOutFor;

    /// <summary>Called each time the characters have got their places: whoever wants to move their corners does so here.</summary>
    public event Action<TextLayout>? LaidOut;

    public string Value { get => value; set => Change(ref this.value, value ?? ""); }

    /// <summary>None is the game's own.</summary>
    public FontChain? Fonts { get => fonts; set => Change(ref fonts, value); }

    /// <summary>Outline and shadow.</summary>
    public TextMaterial? Letters { get => letters; set => Change(ref letters, value); }

    public float Size { get => size; set => Change(ref size, value); }

    /// <summary>Above 0, the text shrinks down to this to fit its rectangle.</summary>
    public float LeastSize { get => leastSize; set => Change(ref leastSize, value); }

    public float LineSpacing { get => lineSpacing; set => Change(ref lineSpacing, value); }
    public TextAlignment Alignment { get => alignment; set => Change(ref alignment, value); }
    public bool Wraps { get => wraps; set => Change(ref wraps, value); }

    /// <summary>Sets the direction of lines that begin with neither.</summary>
    public bool IsRightToLeft { get => isRightToLeft; set => Change(ref isRightToLeft, value); }

    /// <summary>The characters where they stand now.</summary>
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
        LineSpacing = lineSpacing,
        Wraps = wraps,
        IsRightToLeft = isRightToLeft,
        LeastSize = leastSize,
    };

    /// <summary>Lays the text out anew, although nothing of its own has changed.</summary>
    public void ForceLayout()
    {
        isStale = true;
        Scene.Changed();
    }

    /// <summary>What of the world its letters covered when they were laid out last.</summary>
    internal Rect Ink
    {
        get
        {
            var place = Matrix3x2.CreateTranslation(Object.Rect.Center) * Object.WorldMatrix;
            var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (ref readonly var corner in layout.Vertices)
            {
                var at = Vector2.Transform(corner.Position, place);
                (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
            }
            if (layout.Vertices.IsEmpty)
                return new Rect(place.M31, place.M32, 0, 0);
            var ink = Rect.Between(low, high);
            var shadow = letters.Exists() ? Vector2.TransformNormal(letters.ShadowOffset * layout.Size, place) : default;
            return ink.Union(Rect.Between(low + shadow, high + shadow));
        }
    }

    public override Vector2 PreferredSize(float width) => new TextLayout().Measure(value, Style, width);

    protected override void Fill(DrawList list)
    {
        Refresh();
        var area = Object.Rect;
        layout.Draw(list, Matrix3x2.CreateTranslation(area.Center) * Object.WorldMatrix, letters.Exists() ? letters : null);
    }

    void Refresh()
    {
        var wanted = (Object.Size, ShownColor);
        if (!isStale && laidOutFor == wanted)
            return;
        isStale = false;
        laidOutFor = wanted;
        layout.Build(value, Style, wanted.Size, wanted.ShownColor, letters.Exists() ? letters : null);
        LaidOut?.Invoke(layout);
    }

    void Change<T>(ref T field, T to)
    {
        if (EqualityComparer<T>.Default.Equals(field, to))
            return;
        field = to;
        ChangedTexts.Add(this);
        isStale = true;
        MarkForLayout();
    }
}
