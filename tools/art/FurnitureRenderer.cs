using System.Numerics;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Renders the pictures of items. The light comes from the same direction in all rotations.</summary>
static class FurnitureRenderer
{
    /// <summary>Increase this after changes to the rendering code. Otherwise, the build uses old pictures of items.</summary>
    public const int Version = 2;

    public const int RaysPerPixel = 10;

    /// <summary>The width and height of icons, and the maximum size of the item in them, in pixels.</summary>
    public const int IconSize = 256, IconContentSize = 224;

    /// <summary>The light for icons. Its sun is high, so that shadows stay inside the icon.</summary>
    static readonly Light iconLight = Light.Room with { SunDirection = Vector3.Normalize(new(-.13f, .3f, 1.1f)) };

    /// <param name="degree">The rotation in quarter turns, as in the game: 0 faces the lower left, 3 the lower right.</param>
    public static RotationPictures Render(Model3D thing, int degree, int rays = RaysPerPixel)
    {
        var renderer = CreateRenderer(thing, thing.Solids, degree, rays);
        var lit = thing.Lamps.Count == 0 && thing.AtNight == null
            ? null
            : CreateRenderer(thing, (thing.AtNight ?? thing).Solids, degree, rays, lampsOn: true).Draw();
        return new(renderer.Draw(), renderer.Shadow(), lit);
    }

    /// <summary>Creates a renderer for some of the item's shapes.</summary>
    /// <param name="hiding">Shapes that cover and shade the others, but aren't drawn.</param>
    /// <param name="shading">Shapes that only shade the others.</param>
    public static Renderer CreateRenderer(Model3D thing, IReadOnlyList<SolidBody> solids, int degree, int rays = RaysPerPixel,
        IReadOnlyList<SolidBody>? hiding = null, IReadOnlyList<SolidBody>? shading = null, bool lampsOn = false)
    {
        var light = Light.Room.Turned(ToQuarterTurns(degree));
        // Carpets are rendered darker, like the floor, because the game adds sunlight to them.
        if (thing.Place == Place.Carpet)
            light = light with { SunColor = light.SunColor * .62f };
        return new(solids, CameraFor(thing, degree), light, rays, GetShadowReceivers(thing), hiding, shading) { LampsOn = lampsOn };
    }

    /// <summary>
    /// Whether the item doesn't hide a point in the given rotation. Shapes that contain the point don't hide it, because effects also appear in
    /// glass, water and foam.
    /// </summary>
    public static bool IsVisible(Model3D thing, Vector3 point, int degree)
    {
        SolidBody marker = new(Shapes.Ball(point, .3), new Surface(Vector3.One));
        SolidBody[] hiding = [.. thing.Solids.Where(solid => solid.Shape.Distance(point) > 0)];
        return !CreateRenderer(thing, [marker], degree, rays: 1, hiding: hiding).Draw().GetVisibleBounds(0).IsEmpty;
    }

    public static Camera CameraFor(Model3D thing, int degree) => Camera.Room.WithVerticalScale(HeightScaleOf(thing)).Turned(ToQuarterTurns(degree));

    static int ToQuarterTurns(int degree) => (4 - degree) % 4;

    /// <param name="front">The picture of the item at rotation 0. Its size determines the scale of the icon.</param>
    public static SKBitmap RenderIcon(Model3D thing, Picture front, int rays = RaysPerPixel)
    {
        // Enlarge small items only up to a limit, so that they also look small in their icons.
        var fit = IconContentSize / (float)Math.Max(Math.Max(front.Bitmap.Width, front.Bitmap.Height), 210);
        var renderer = new Renderer(thing.Solids, Camera.Room with { PixelsPerUnit = Camera.Room.PixelsPerUnit * fit },
            iconLight, rays, GetShadowReceivers(thing));
        var (picture, shadow) = (renderer.Draw(), renderer.Shadow());
        var icon = new SKBitmap(IconSize, IconSize, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(icon);
        canvas.Save();
        canvas.Translate(picture.Origin.X + (IconSize - picture.Bitmap.Width) / 2, picture.Origin.Y + (IconSize - picture.Bitmap.Height) / 2);
        using var faint = new SKPaint { Color = SKColors.White.WithAlpha(130) };
        shadow.DrawAsShadow(canvas, faint);
        canvas.Restore();
        // Fade out shadows that reach the edge of the icon.
        using var inside = new SKPaint { BlendMode = SKBlendMode.DstIn };
        canvas.SaveLayer(inside);
        using var solid = new SKPaint { MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7) };
        canvas.DrawRoundRect(SKRect.Create(14, 14, IconSize - 28, IconSize - 28), 30, 30, solid);
        canvas.Restore();
        canvas.DrawBitmap(picture.Bitmap, (IconSize - picture.Bitmap.Width) / 2, (IconSize - picture.Bitmap.Height) / 2, SKSamplingOptions.Default);
        return icon;
    }

    static ShadowReceivers GetShadowReceivers(Model3D thing) =>
        thing.Place == Place.Wall ? Solids.ShadowReceivers.Wall : Solids.ShadowReceivers.Floor;

    /// <summary>Returns the factor that stretches an item vertically, so that the surface for other items is a whole number of cells high.</summary>
    public static float HeightScaleOf(Model3D thing) => thing.TopHeight == 0 ? 1 : thing.TopHeightInCells / (thing.TopHeight * Model3D.CellsPerUnit);
}
