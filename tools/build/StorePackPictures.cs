using Casolet.Art;
using Casolet.Content.People;
using Casolet.Solids;
using Casolet.Tables;
using SkiaSharp;

namespace Casolet.Build;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;
using Model3D = Content.Things.Model3D;
using RoomPlan = Content.Things.RoomPlan;

/// <summary>
/// Creates the pictures for packs in the style store: the room with the pack's furniture, or a
/// person in the outfit. The buttons that open the store only show the first item of a pack, because they are small.
/// </summary>
sealed class StorePackPictures(PictureStore pictures, BuildCache cache, TableBuilder tables)
{
    /// <summary>Increase this after changes to the drawing code, so that the pictures of all packs are created again.</summary>
    const int Version = 4;

    const int RoomWidth = 474, RoomHeight = 388, FigureWidth = 330, FigureHeight = 510, IconSize = 150;

    public IEnumerable<Func<IEnumerable<BuiltFile>>> Work => [Make];

    IEnumerable<BuiltFile> Make()
    {
        var packs = tables.Rows("DecorStoreConfig").Select(static pack => (pack.Key, Room: RoomOf(pack), FirstItem: FirstItemOf(pack))).ToList();
        var roomRecipe = string.Join(' ', packs.Select(static pack => pack.Key + RoomRenderer.DigestWithoutGarden(pack.Room)));
        var iconRecipe = string.Join(' ', packs.Select(static pack => pack.Key + RenderedFurniture.DigestOf(pack.FirstItem)));
        return
        [
            .. GetAtlas("Rooms", roomRecipe, () => packs.Select(pack => new AtlasSprite($"Pack_{pack.Key}",
                new RoomRenderer(pictures, pictures.HalfSize).DrawWithoutGarden(pack.Room).Bitmap.FitInto(RoomWidth, RoomHeight)))),
            .. GetAtlas("Figures", SceneRenderer.MannequinsDigest, () =>
                SceneRenderer.GetMannequins(pictures).Select(static figure =>
                    new AtlasSprite($"Figure_{figure.Key}", FitFigure(figure.Value.Trimmed().Bitmap)))),
            .. GetAtlas("Icons", iconRecipe + SceneRenderer.ClothesDigest, () =>
            [
                .. packs.Select(pack => new AtlasSprite($"Pack_{pack.Key}", ToIcon(RenderedFurniture.Get(pack.FirstItem, pictures).Icon))),
                .. from list in SceneRenderer.GetClothesIcons(pictures)
                   from icon in list
                   from outfit in Wearables.Store
                   where icon.Key == $"Icon_{outfit.Pieces[0]}"
                   select new AtlasSprite($"Pack_Outfit_{outfit.Outfit}", ToIcon(icon.Value.Bitmap)),
            ]),
        ];
    }

    static RoomPlan RoomOf(TableRow pack) => Catalogue.Rooms.FirstOrDefault(room => room.Style == pack.Key)
        ?? throw new InvalidDataException(
            $"{pack.Place}: the store shows a room with this pack's style, but there is no content/things/{pack.Key}/*.room");

    static Model3D FirstItemOf(TableRow pack) =>
        pack.GetList("rewards").SelectMany(static id => Catalogue.Furniture.Where(thing => $"{thing.Key}" == id)).First();

    IEnumerable<BuiltFile> GetAtlas(string name, string recipe, Func<IEnumerable<AtlasSprite>> sprites) =>
        cache.GetAtlas("packs", $"{Version} {recipe}", "packs", $"Atlas/SuitStore/{name}", sprites);

    static SKBitmap ToIcon(SKBitmap item) => new Picture(item, default).Trimmed().Bitmap.FitInto(IconSize, IconSize);

    /// <summary>Scales a figure down if it doesn't fit into the picture, for example because of a tall hat. Its feet are at the lower edge.</summary>
    static SKBitmap FitFigure(SKBitmap figure)
    {
        var scale = Math.Min(1, Math.Min((float)FigureHeight / figure.Height, (float)FigureWidth / figure.Width));
        var (wide, high) = (figure.Width * scale, figure.Height * scale);
        return Bitmaps.Draw(FigureWidth, FigureHeight, canvas =>
            canvas.DrawBitmap(figure, SKRect.Create((FigureWidth - wide) / 2, FigureHeight - high, wide, high), Scaling.Smooth));
    }
}
