using System.Numerics;

namespace Casolet.Engine;

/// <summary>Position of a text in its rectangle. Right-to-left text that wraps is aligned to the right instead of to the left.</summary>
public enum TextAlignment
{
    TopLeft, Top, TopRight,
    Left, Center, Right,
    BottomLeft, Bottom, BottomRight,
}

/// <summary>The outline and shadow of a text. Several texts can share the same material.</summary>
public sealed class TextMaterial : DataAsset
{
    public Color OutlineColor { get; set; } = Color.Clear;

    /// <summary>As a fraction of the font size. The maximum is about 0.15.</summary>
    public float OutlineWidth { get; set; }

    public Color ShadowColor { get; set; } = Color.Clear;

    /// <summary>As a fraction of the font size.</summary>
    public Vector2 ShadowOffset { get; set; }
}

/// <summary>The settings that affect the positions of a text's characters.</summary>
public record struct TextStyle(FontChain Fonts, float Size, TextAlignment Alignment)
{
    public bool Wraps { get; set; } = true;

    /// <summary>The smallest font size to which the text is shrunk to fit its rectangle. 0 to never shrink it.</summary>
    public float MinSize { get; set; }
}

/// <summary>A character in a layout. Its four vertices can be moved; their order is bottom left, top left, top right, bottom right.</summary>
/// <param name="FirstVertex">Index of its first vertex in <see cref="TextLayout.Vertices"/>.</param>
public readonly record struct TextCharacter(int Index, bool IsVisible, int FirstVertex);

/// <summary>A text laid out in a rectangle. Its vertices are relative to the center of the rectangle.</summary>
public sealed class TextLayout
{
    enum Layer { Shadow, Glyphs, Outlines, Fills }

    // Additional space between lines of Arabic, as a fraction of the font size. Otherwise, the dots below a line touch the marks of the next one.
    const float ArabicLineGap = .25f;

    readonly List<(ShapedText Text, int Start, int End)> lines = [];
    List<ShapedText> paragraphs = [];
    Vertex[] vertices = [];
    Texture?[] textures = [];
    TextCharacter[] characters = [];
    int glyphCount;
    (string Text, FontChain? Fonts) shaped = ("", null);

    /// <summary>The actual font size, after the text was shrunk to fit.</summary>
    public float Size { get; private set; }

    /// <summary>Width of the longest line and height of all lines.</summary>
    public Vector2 Extent { get; private set; }

    public int LineCount => lines.Count;

    public ReadOnlySpan<TextCharacter> Characters => characters.AsSpan(0, glyphCount);

    /// <summary>Four vertices for each character, relative to the center of the text box.</summary>
    public Span<Vertex> Vertices => vertices.AsSpan(0, glyphCount * 4);

    /// <summary>Returns the size that the text would have if its lines were wrapped at this width.</summary>
    public Vector2 Measure(string text, in TextStyle style, float width = float.PositiveInfinity)
    {
        Shape(text, style);
        return Wrap(style, style.Size, style.Wraps ? width : float.PositiveInfinity);
    }

    /// <param name="visibleLength">Number of characters to include. The others only take up space.</param>
    public void Build(string text, in TextStyle style, Vector2 room, Color32 color, TextMaterial? material, int visibleLength = int.MaxValue)
    {
        Shape(text, style);
        Size = FindFittingSize(style, room);
        Extent = Wrap(style, Size, style.Wraps ? room.X : float.PositiveInfinity);
        glyphCount = 0;
        if (Size <= 0)
            return;
        var lineHeight = GetLineHeight(style) * Size;
        var vertical = (int)style.Alignment / 3;
        var horizontal = (int)style.Alignment % 3;
        var y = vertical switch { 0 => room.Y / 2, 1 => Extent.Y / 2, _ => Extent.Y - room.Y / 2 } - style.Fonts.Main.Ascent * Size;
        foreach (var (paragraph, start, end) in lines)
        {
            var width = paragraph.MeasureWidth(start, end) * Size;
            // If the text can wrap, align right-to-left paragraphs to the right.
            var side = horizontal == 0 && style.Wraps && paragraph.Level == 1 ? 2 : horizontal;
            var x = side switch { 0 => -room.X / 2, 1 => -width / 2, _ => room.X / 2 - width };
            var baseline = y;
            paragraph.Place(start, end, (glyph, at) =>
            {
                if (glyph.Index < visibleLength)
                    Add(glyph, new Vector2(x + at * Size, baseline), color, material);
            });
            y -= lineHeight + GetLineGap() * Size;
        }
    }

    public void Draw(DrawList list, in Matrix3x2 place, TextMaterial? material)
    {
        if (glyphCount == 0)
            return;
        if (material is { ShadowColor.A: > 0 })
            DrawLayer(list, Matrix3x2.CreateTranslation(material.ShadowOffset * Size) * place, Layer.Shadow, (Color32)material.ShadowColor);
        if (vertices[0].Width == 0)
        {
            DrawLayer(list, place, Layer.Glyphs);
            return;
        }
        // Draw all outlines first. Otherwise, they would cover parts of the neighboring characters.
        DrawLayer(list, place, Layer.Outlines);
        DrawLayer(list, place, Layer.Fills);
    }

    void DrawLayer(DrawList list, in Matrix3x2 place, Layer layer, Color32 shadow = default)
    {
        Span<Vertex> some = stackalloc Vertex[64 * 4];
        for (var first = 0; first < glyphCount;)
        {
            var texture = textures[first];
            var count = 1;
            while (count < 64 && first + count < glyphCount && textures[first + count] == texture)
                count++;
            if (texture != null)
            {
                for (var i = 0; i < count * 4; i++)
                {
                    ref readonly var vertex = ref vertices[first * 4 + i];
                    some[i] = vertex;
                    some[i].Position = Vector2.Transform(vertex.Position, place);
                    if (layer == Layer.Shadow)
                        some[i].Color = some[i].Second = shadow with { A = (byte)(shadow.A * vertex.Color.A / 255) };
                    else if (layer == Layer.Outlines)
                        some[i].Color = default;
                    else if (layer == Layer.Fills)
                        some[i].Width = 0;
                }
                list.AddQuads(texture, some[..(count * 4)]);
            }
            first += count;
        }
    }

    void Shape(string text, in TextStyle style)
    {
        if (shaped == (text, style.Fonts))
            return;
        shaped = (text, style.Fonts);
        paragraphs = [];
        for (var start = 0; start <= text.Length;)
        {
            var end = text.IndexOf('\n', start);
            if (end < 0)
                end = text.Length;
            paragraphs.Add(new ShapedText(text, start, end, style.Fonts));
            start = end + 1;
        }
    }

    Vector2 Wrap(in TextStyle style, float size, float width)
    {
        lines.Clear();
        var widest = 0f;
        foreach (var paragraph in paragraphs)
        {
            var room = size > 0 ? width / size + 1e-4f : float.PositiveInfinity;
            var starts = (int)style.Alignment % 3 == 1 ? paragraph.WrapBalanced(room) : paragraph.WrapAvoidingBadBreaks(room);
            for (var i = 0; i + 1 < starts.Count; i++)
            {
                lines.Add((paragraph, starts[i], starts[i + 1]));
                widest = Math.Max(widest, paragraph.MeasureWidth(starts[i], starts[i + 1]));
            }
        }
        return new Vector2(widest * size, (lines.Count * GetLineHeight(style) + (lines.Count - 1) * GetLineGap()) * size);
    }

    float FindFittingSize(in TextStyle style, Vector2 room)
    {
        if (style.MinSize <= 0 || style.MinSize >= style.Size || Fits(style, style.Size, room))
            return style.Size;
        var (small, large) = (style.MinSize, style.Size);
        while (large - small > 0.5f)
        {
            var middle = (small + large) / 2;
            if (Fits(style, middle, room))
                small = middle;
            else
                large = middle;
        }
        return small;
    }

    bool Fits(in TextStyle style, float size, Vector2 room)
    {
        // Wrap the text as if it were left-aligned. This is faster than for centered text, and the number of lines is the same.
        var extent = Wrap(style with { Alignment = TextAlignment.Left }, size, style.Wraps ? room.X : float.PositiveInfinity);
        return extent.X <= room.X + 0.01f && extent.Y <= room.Y + 0.01f;
    }

    static float GetLineHeight(in TextStyle style) => style.Fonts.Main.Ascent + style.Fonts.Main.Descent;

    float GetLineGap() => paragraphs.Exists(static paragraph => paragraph.Level == 1) ? ArabicLineGap : 0;

    void Add(in ShapedGlyph glyph, Vector2 at, Color32 color, TextMaterial? material)
    {
        if (glyphCount == characters.Length)
        {
            var larger = Math.Max(16, glyphCount * 2);
            Array.Resize(ref characters, larger);
            Array.Resize(ref textures, larger);
            Array.Resize(ref vertices, larger * 4);
        }
        var picture = glyph.Id is { } id ? GlyphAtlas.Get(glyph.Font, id) : default;
        characters[glyphCount] = new TextCharacter(glyph.Index, picture.Texture != null, glyphCount * 4);
        textures[glyphCount] = picture.Texture;
        var corner = at + (picture.Bounds.Min + glyph.Offset) * Size;
        var far = corner + picture.Bounds.Size * Size;
        var first = glyphCount * 4;
        vertices[first] = new Vertex(corner, picture.UvMin, color);
        vertices[first + 1] = new Vertex(new Vector2(corner.X, far.Y), new Vector2(picture.UvMin.X, picture.UvMax.Y), color);
        vertices[first + 2] = new Vertex(far, picture.UvMax, color);
        vertices[first + 3] = new Vertex(new Vector2(far.X, corner.Y), new Vector2(picture.UvMax.X, picture.UvMin.Y), color);
        var outline = material is { OutlineWidth: > 0 } ? GlyphAtlas.EncodeOutlineWidth(material.OutlineWidth) : (byte)0;
        for (var i = first; i < first + 4; i++)
        {
            vertices[i].Paint = ShadingMode.Glyph;
            vertices[i].Width = outline;
            vertices[i].Second = material == null ? default : (Color32)material.OutlineColor.WithAlpha(material.OutlineColor.A * color.A / 255f);
        }
        glyphCount++;
    }
}
