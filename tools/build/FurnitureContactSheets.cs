using Casolet.Art;
using SkiaSharp;

namespace Casolet.Build;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;

/// <summary>Draws overviews to check the content by eye: the items of each style in all rotations, and each furnished room.</summary>
static class FurnitureContactSheets
{
    public static void Draw(PictureStore pictures, string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var style in Catalogue.Furniture.GroupBy(static thing => thing.Style))
            Save(folder, style.Key, ContactSheet.Draw(style.Select(thing => RenderedFurniture.Get(thing, pictures)), .5f));
        foreach (var room in Catalogue.Rooms)
            Save(folder, $"Room-{room.Style}-{room.Name}", new RoomRenderer(pictures).Draw(room));
    }

    static void Save(string folder, string name, SKBitmap picture)
    {
        using var file = File.Create(Path.Combine(folder, name + ".png"));
        picture.Encode(file, SKEncodedImageFormat.Png, 90);
    }
}
