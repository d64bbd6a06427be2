using System.Numerics;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>
/// The sprites from which the game builds its rooms: the borders of a room, gray overlays for rooms that aren't selected,
/// locked rooms, and the garden. Each pivot is the back corner of a room's floor.
/// </summary>
public static class HouseSprites
{
    static readonly SKColor overlayColor = new(0x9AF6EFF3);

    public static IEnumerable<GameSprite> GetRoomsAndGarden(PictureStore store)
    {
        foreach (var (name, part) in WallAndFloorRenderer.GetRoomFrame(store))
            yield return new(name, part, RenderedFurniture.PixelsPerUnit);

        const float half = House.Size * Cell.Wide / 2, deep = House.Size * Cell.High, wall = House.WallCells * Cell.VerticalStep;
        yield return CreateOverlay("grayFlooring", new(0, 0), new(half, deep / 2), new(0, deep), new(-half, deep / 2));
        yield return CreateOverlay("grayLeftWall", new(0, 0), new(0, -wall), new(-half, deep / 2 - wall), new(-half, deep / 2));
        yield return CreateOverlay("grayRightWall", new(0, 0), new(0, -wall), new(half, deep / 2 - wall), new(half, deep / 2));

        foreach (var (name, picture) in LockedRoomRenderer.GetPictures(store))
            yield return new(name, picture, name == LockedRoomRenderer.NextRoomPicture
                ? RenderedFurniture.PixelsPerUnit : RenderedFurniture.PixelsPerUnit / 2);

        foreach (var sprite in CreateGardenSprites(GardenRenderer.Get(store)))
            yield return sprite;
    }

    public static GameSprite GetPackedMovingBoxes(PictureStore store) =>
        new(LockedRoomRenderer.MovingBoxesPicture, LockedRoomRenderer.GetPackedMovingBoxes(store), RenderedFurniture.PixelsPerUnit);

    /// <summary>Returns the sprites that are shown on top of the garden in rain, in snow and at night.</summary>
    public static IEnumerable<GameSprite> GetWeatherSprites(PictureStore store) =>
        CreateGardenSprites(GardenRenderer.GetWeatherPictures(store)
            .ToDictionary(static picture => picture.Key, static picture => picture.Value.Trimmed()));

    static IEnumerable<GameSprite> CreateGardenSprites(IReadOnlyDictionary<string, Picture> pictures) =>
        pictures.Select(static picture => new GameSprite(picture.Key, picture.Value, RenderedFurniture.PixelsPerUnit / 2));

    static GameSprite CreateOverlay(string name, params SKPoint[] corners)
    {
        float left = corners.Min(c => c.X), top = corners.Min(c => c.Y);
        var bitmap = new SKBitmap((int)MathF.Ceiling(corners.Max(c => c.X) - left), (int)MathF.Ceiling(corners.Max(c => c.Y) - top));
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(-left, -top);
        using var outline = new SKPathBuilder();
        outline.AddPoly(corners, close: true);
        using var path = outline.Detach();
        using var veil = new SKPaint { Color = overlayColor };
        canvas.DrawPath(path, veil);
        return new(name, bitmap, new Vector2(-left, -top), RenderedFurniture.PixelsPerUnit / 2);
    }
}
