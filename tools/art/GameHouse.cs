using System.Numerics;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>
/// The sprites from which the game builds its rooms: the borders of a room, gray overlays for rooms that aren't selected,
/// rooms that aren't open yet, and the garden. Each pivot is the back corner of a room's floor.
/// </summary>
public static class GameHouse
{
    static readonly SKColor haze = new(0x9AF6EFF3);

    public static IEnumerable<GameSprite> Sprites(PictureStore store)
    {
        foreach (var (name, part) in PaperStudio.Frame(store))
            yield return new(name, part, Rendered.PixelsPerUnit);

        const float half = House.Size * Cell.Wide / 2, deep = House.Size * Cell.High, wall = House.WallCells * Cell.Rise;
        yield return Shape("grayFlooring", new(0, 0), new(half, deep / 2), new(0, deep), new(-half, deep / 2));
        yield return Shape("grayLeftWall", new(0, 0), new(0, -wall), new(-half, deep / 2 - wall), new(-half, deep / 2));
        yield return Shape("grayRightWall", new(0, 0), new(0, -wall), new(half, deep / 2 - wall), new(half, deep / 2));

        foreach (var (name, picture) in SiteStudio.Pictures(store))
            yield return new(name, picture, name == SiteStudio.Next ? Rendered.PixelsPerUnit : Rendered.PixelsPerUnit / 2);

        foreach (var sprite in Outside(Surroundings.Get(store)))
            yield return sprite;
    }

    public static GameSprite Boxes(PictureStore store) => new(SiteStudio.Boxes, SiteStudio.Arrived(store), Rendered.PixelsPerUnit);

    /// <summary>The overlays for the garden in bad weather and at night.</summary>
    public static IEnumerable<GameSprite> Weather(PictureStore store) =>
        Outside(Surroundings.GetWeather(store).ToDictionary(static picture => picture.Key, static picture => picture.Value.Trimmed()));

    static IEnumerable<GameSprite> Outside(IReadOnlyDictionary<string, Picture> pictures) =>
        pictures.Select(static picture => new GameSprite(picture.Key, picture.Value, Rendered.PixelsPerUnit / 2));

    static GameSprite Shape(string name, params SKPoint[] corners)
    {
        float left = corners.Min(c => c.X), top = corners.Min(c => c.Y);
        var bitmap = new SKBitmap((int)MathF.Ceiling(corners.Max(c => c.X) - left), (int)MathF.Ceiling(corners.Max(c => c.Y) - top));
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(-left, -top);
        using var outline = new SKPathBuilder();
        outline.AddPoly(corners, close: true);
        using var path = outline.Detach();
        using var veil = new SKPaint { Color = haze };
        canvas.DrawPath(path, veil);
        return new(name, bitmap, new Vector2(-left, -top), Rendered.PixelsPerUnit / 2);
    }
}
