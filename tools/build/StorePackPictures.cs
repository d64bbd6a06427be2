using Casolet.Art;
using Casolet.Solids;
using Casolet.Tables;
using SkiaSharp;

namespace Casolet.Build;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;
using RoomPlan = Content.Things.RoomPlan;

/// <summary>
/// Creates the pictures for packs in the style store: the room with the pack's furniture, or a
/// person in the outfit. The buttons that open the store show smaller versions.
/// </summary>
sealed class StorePackPictures(PictureStore pictures, BuildCache cache, TableBuilder tables)
{
    /// <summary>Increase this after changes to the drawing code, so that the pictures of all packs are created again.</summary>
    const int Version = 3;

    const int RoomWidth = 474, RoomHeight = 388, FigureWidth = 330, FigureHeight = 510, IconSize = 150;

    /// <summary>Icons only show the upper part of a figure. This is its height in the figure's picture, in pixels.</summary>
    const int IconFigureHeight = 300;

    public IEnumerable<Func<IEnumerable<BuiltFile>>> Work => [Make];

    IEnumerable<BuiltFile> Make()
    {
        var plans = tables.Rows("DecorStoreConfig").Select(static pack => (pack.Key, Room: RoomOf(pack))).ToList();
        var recipe = string.Join(' ', plans.Select(static pack => pack.Key + RoomRenderer.DigestWithoutGarden(pack.Room)));
        var rooms = new Lazy<List<(string Key, SKBitmap Picture)>>(() =>
            plans.ConvertAll(pack => (pack.Key, new RoomRenderer(pictures, pictures.HalfSize).DrawWithoutGarden(pack.Room).Bitmap)));
        var figures = new Lazy<IReadOnlyDictionary<string, Picture>>(() => SceneRenderer.GetMannequins(pictures));
        return
        [
            .. GetAtlas("Rooms", recipe, () =>
                rooms.Value.Select(static room => new AtlasSprite($"Pack_{room.Key}", room.Picture.FitInto(RoomWidth, RoomHeight)))),
            .. GetAtlas("Figures", SceneRenderer.MannequinsDigest, () =>
                figures.Value.Select(static figure => new AtlasSprite($"Figure_{figure.Key}", FitFigure(figure.Value.Trimmed().Bitmap)))),
            .. GetAtlas("Icons", recipe + SceneRenderer.MannequinsDigest, () =>
            [
                .. rooms.Value.Select(static room => new AtlasSprite($"Pack_{room.Key}", room.Picture.FitInto(IconSize, IconSize))),
                .. figures.Value.Select(static figure =>
                    new AtlasSprite($"Pack_Outfit_{figure.Key}", CropToIcon(figure.Value).FitInto(IconSize, IconSize))),
            ]),
        ];
    }

    static RoomPlan RoomOf(TableRow pack) => Catalogue.Rooms.FirstOrDefault(room => room.Style == pack.Key)
        ?? throw new InvalidDataException(
            $"{pack.Place}: the store shows a room with this pack's style, but there is no content/things/{pack.Key}/*.room");

    IEnumerable<BuiltFile> GetAtlas(string name, string recipe, Func<IEnumerable<AtlasSprite>> sprites) =>
        cache.GetAtlas("packs", $"{Version} {recipe}", "packs", $"Atlas/SuitStore/{name}", sprites);

    static SKBitmap CropToIcon(Picture figure)
    {
        var whole = figure.Trimmed().Bitmap;
        return Bitmaps.Draw(whole.Width, Math.Min(whole.Height, IconFigureHeight), canvas => canvas.DrawBitmap(whole, 0, 0, Scaling.Smooth));
    }

    /// <summary>Scales a figure down if it doesn't fit into the picture, for example because of a tall hat. Its feet are at the lower edge.</summary>
    static SKBitmap FitFigure(SKBitmap figure)
    {
        var scale = Math.Min(1, Math.Min((float)FigureHeight / figure.Height, (float)FigureWidth / figure.Width));
        var (wide, high) = (figure.Width * scale, figure.Height * scale);
        return Bitmaps.Draw(FigureWidth, FigureHeight, canvas =>
            canvas.DrawBitmap(figure, SKRect.Create((FigureWidth - wide) / 2, FigureHeight - high, wide, high), Scaling.Smooth));
    }
}
