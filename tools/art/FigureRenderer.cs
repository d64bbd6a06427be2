using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Casolet.Content.People;
using Casolet.Figures;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Converts figures (people and pets) to the images and the text from which the game creates animated skeletons.</summary>
public static class FigureRenderer
{
    /// <summary>Increase this when <see cref="WriteSkeleton"/> changes its output, so that stored skeletons are replaced.</summary>
    public const int Version = 3;

    // Each part of a character is drawn on a canvas of this size, in pixels.
    public const int Wide = 1200;
    public const int High = 1300;
    public const int FeetY = 1100;

    /// <summary>Factor by which shadows are scaled down. They are so soft that a quarter of the width and height is enough.</summary>
    internal const int ShadowDownscale = 4;

    /// <summary>
    /// Width of the empty border around each image, in pixels. Without it, scaled-down images would mix with their neighbors in the texture.
    /// </summary>
    const int BorderWidth = 3;

    /// <summary>A trim only gets an image if pixels with at least this alpha value cover more than this share of the part's area.</summary>
    const int MinTrimImageAlpha = 45;
    const float MinTrimImageCoverage = .004f;

    internal const string TrimImageSuffix = "Trim", ShadowSuffix = "Cast";

    /// <summary>The size of the canvas, and its center relative to the feet, in the format of skeleton files. Clothes use the same canvas.</summary>
    public static readonly string Canvas = $"{Wide}x{High} at=0,{FeetY - High / 2}";

    public static IReadOnlyDictionary<string, Picture> GetPictures(Figure figure, PictureStore store) =>
        store.Get(DigestOf(figure), () => Draw(figure.Parts));

    public static IReadOnlyList<SkeletonPart> GetParts(Figure figure, PictureStore store) =>
        store.GetOrCreateData(DigestOf(figure), () => SkeletonPart.Of(figure.Parts));

    static string DigestOf(Figure figure) => $"{figure.Name}-{SceneRenderer.DigestOf(figure)}";

    internal static Dictionary<string, Picture> Draw(IReadOnlyList<FigurePart> parts)
    {
        var pictures = new Dictionary<string, Picture> { [BlankPicture] = new(new SKBitmap(2, 2), new(1, 1)) };
        foreach (var look in parts.SelectMany(static part => part.Looks))
        {
            var (own, trim) = (Draw(look.Draw), Draw(look.DrawTrim, isLight: true));
            var area = GetVisibleArea(own);
            var isTrimmed = IsTrimVisible(trim.Bitmap, area);
            if (isTrimmed)
                area = SKRectI.Union(area, GetVisibleArea(trim));
            pictures.Add(look.Name, own.Cut(area));
            if (isTrimmed)
                pictures.Add(look.Name + TrimImageSuffix, trim.Cut(area));
            if (look.HasShadow)
                pictures.Add(look.Name + ShadowSuffix, DrawShadow(look));
        }
        return pictures;
    }

    /// <summary>The name of a transparent image, for clothes that a character doesn't wear.</summary>
    internal const string BlankPicture = "blank";

    /// <param name="pictures">The path from which the game loads the images.</param>
    public static string WriteSkeleton(Figure figure, IReadOnlyList<SkeletonPart> parts, IReadOnlyDictionary<string, Picture> drawn, string pictures)
    {
        var text = new StringBuilder($"pictures {pictures}\ncanvas {Canvas}\nmix 0.25\n\n{figure.BonesText}\n\n");
        foreach (var part in parts)
        {
            text.Append($"slot {part.Name} bone={part.Bone}");
            if (part.Tint != FigurePart.White)
                text.Append($" color=#{part.Tint:X6}");
            text.Append(part.Looks.Count > 0 ? Place(part, part.Looks[0]) : Empty(part)).Append('\n');
            foreach (var look in part.Looks.Skip(1))
                text.Append($"  {look.Name}{Place(part, look)}\n");
            // Parts without images get blank ones, because animations refer to images by name.
            if (part.Looks.Count == 0)
                foreach (var look in FindLooksInMotions(figure.MotionsText, part.Name))
                    if (look != part.Name && look.StartsWith(part.Name, StringComparison.Ordinal))
                        text.Append($"  {look}{Empty(part)}\n");
        }
        return text.Append($"\n{figure.MotionsText}\n").ToString();

        static string Empty(SkeletonPart part) => $" picture={BlankPicture} at={part.Middle} {part.Net}";

        string Place(SkeletonPart part, SkeletonPart.Look look)
        {
            var (bitmap, origin) = drawn[look.Name];
            var place = $" picture={look.Name} at={FormatImageCenter(bitmap, origin, 1)} {part.Net}";
            if (drawn.ContainsKey(look.Name + TrimImageSuffix))
                place += $" {(look.Shines ? "shine" : "trim")}={look.Name}{TrimImageSuffix}";
            if (drawn.TryGetValue(look.Name + ShadowSuffix, out var cast))
                place += $" shadow={look.Name}{ShadowSuffix} shadowAt={FormatImageCenter(cast.Bitmap, cast.Origin, ShadowDownscale)}"
                    + $" shadowSize={cast.Bitmap.Width * ShadowDownscale},{cast.Bitmap.Height * ShadowDownscale}";
            return place;
        }
    }

    static IEnumerable<string> FindLooksInMotions(string motionsText, string partName) =>
        Regex.Matches(motionsText, $@"^\s*{partName} .*\bshow=\[([^\]]*)\]", RegexOptions.Multiline)
            .SelectMany(static line => line.Groups[1].Value.Split(' '))
            .Select(static key => key[(key.IndexOf(':') + 1)..]).Distinct();

    static string FormatImageCenter(SKBitmap bitmap, SKPoint origin, int step) =>
        $"{Number((bitmap.Width / 2f - origin.X) * step)},{Number((origin.Y - bitmap.Height / 2f) * step)}";

    static Picture Draw(Action<SKCanvas> draw, bool isLight = false)
    {
        var bitmap = new SKBitmap(new SKImageInfo(Wide, High, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Translate(Wide / 2f, FeetY);
            draw(canvas);
        }
        // No color channel may be higher than alpha. Highlights have no alpha of their own, so raise it. In other images, limit the colors.
        var pixels = bitmap.GetPixelSpan();
        unsafe
        {
            var at = (byte*)bitmap.GetPixels();
            for (var i = 0; i < pixels.Length; i += 4)
                if (isLight)
                    at[i + 3] = Math.Max(at[i + 3], Math.Max(at[i], Math.Max(at[i + 1], at[i + 2])));
                else
                    for (var part = 0; part < 3; part++)
                        at[i + part] = Math.Min(at[i + part], at[i + 3]);
        }
        return new(bitmap, new(Wide / 2f, FeetY));
    }

    static Picture DrawShadow(FigureLook look)
    {
        var small = new SKBitmap(new SKImageInfo(Wide / ShadowDownscale, High / ShadowDownscale, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(small);
        canvas.Scale(1f / ShadowDownscale);
        canvas.Translate(Wide / 2f, FeetY);
        look.DrawShadow(canvas);
        return new Picture(small, new(Wide / 2f / ShadowDownscale, FeetY / (float)ShadowDownscale)).Trimmed(BorderWidth);
    }

    /// <summary>Returns the visible area of a picture. An empty picture gets a small area, because it also needs a position.</summary>
    static SKRectI GetVisibleArea(Picture drawn) =>
        drawn.GetVisibleBounds(BorderWidth) is { IsEmpty: false } area ? area : SKRectI.Create(Wide / 2 - 1, FeetY - 401, 2, 2);

    static bool IsTrimVisible(SKBitmap trim, SKRectI area)
    {
        var pixels = trim.GetPixelSpan();
        var seen = 0;
        for (var i = 3; i < pixels.Length; i += 4)
            if (pixels[i] >= MinTrimImageAlpha)
                seen++;
        return seen > area.Width * area.Height * MinTrimImageCoverage;
    }

    static string Number(float number) => number.ToString("0.#", CultureInfo.InvariantCulture);
}
