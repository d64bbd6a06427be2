using Casolet.Art;
using Casolet.Content.Interface;
using Casolet.Content.Things;
using Casolet.Content.Things.Music;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Build;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;

/// <summary>Draws the icons for the tabs and sub-tabs of the furniture catalogue. Names of icons for selected tabs end with "_s".</summary>
static class TabIcons
{
    public const string Version = "6 ";

    const int Side = 100;
    const float ItemSize = 88;

    static readonly SKColor resting = Hex(0xB57F69), pad = Hex(0xF8E8DA), paper = Hex(0xFFFDF9), pink = Hex(0xF48FA3), deepPink = Hex(0xD96A82);

    // Items to draw on the icons of some sub-tabs. All other icons show the first item of their sub-tab.
    static readonly Dictionary<SubTab, Func<Model3D>> typicalItems = new()
    {
        [SubTab.Bed] = MusicRoomFurniture.EncoreBed,
        [SubTab.Cabinet] = MusicRoomFurniture.RecordCabinet,
        [SubTab.Ornament] = MusicalInstruments.Gramophone,
        [SubTab.PetObj] = Content.Things.Cottage.PetFurniture.CatTree,
    };

    public static IEnumerable<(string Tab, Model3D Thing)> GetTabItems() =>
        Enum.GetValues<SubTab>().Select(static tab =>
            ($"{tab}", typicalItems.TryGetValue(tab, out var thing)
                ? Catalogue.Find(thing) : Catalogue.Furniture.First(thing => thing.SubTab == tab)));

    /// <summary>Draws the icons of three sub-tabs: the left wall, the right wall and the floor, as they look in a room.</summary>
    public static IEnumerable<AtlasSprite> Papers(PictureStore pictures)
    {
        var wall = Catalogue.Papers.First(static paper => !paper.IsFloorCovering);
        var floor = Catalogue.Papers.First(static paper => paper.IsFloorCovering);
        return
        [
            .. Draw("Wall_L", WallAndFloorRenderer.GetWall(wall, left: true, pictures)),
            .. Draw("Wall_R", WallAndFloorRenderer.GetWall(wall, left: false, pictures)),
            .. Draw("Floor", WallAndFloorRenderer.GetFloor(floor, pictures)),
        ];
    }

    public static IEnumerable<AtlasSprite> DrawTabs() =>
    [
        .. TabIconPaths.Tabs.SelectMany(static tab => DrawBothStates(tab, (canvas, isChosen) =>
            TabIconPaths.Draw(canvas, tab, new(Side / 2f, Side / 2f), isChosen ? 66 : 58, isChosen ? SKColors.White : resting))),
        .. DrawBothStates("S000", static (canvas, isChosen) =>
        {
            DrawBackground(canvas, isChosen);
            TabIconPaths.Draw(canvas, TabIconPaths.All, new(Side / 2f, Side / 2f), 42, isChosen ? pink : resting);
        }),
    ];

    public static IEnumerable<AtlasSprite> Draw(string tab, SKBitmap thing) => DrawBothStates(tab, (canvas, isChosen) =>
    {
        DrawBackground(canvas, isChosen);
        var scale = ItemSize / Math.Max(thing.Width, thing.Height);
        var at = SKRect.Create((Side - thing.Width * scale) / 2, (Side - thing.Height * scale) / 2, thing.Width * scale, thing.Height * scale);
        using var image = SKImage.FromBitmap(thing);
        canvas.DrawImage(image, at, Scaling.Smooth);
    });

    static AtlasSprite[] DrawBothStates(string tab, Action<SKCanvas, bool> draw) =>
    [
        new($"Icon_House_{tab}", Bitmaps.Draw(Side, Side, canvas => draw(canvas, false))),
        new($"Icon_House_{tab}_s", Bitmaps.Draw(Side, Side, canvas => draw(canvas, true))),
    ];

    static void DrawBackground(SKCanvas canvas, bool isChosen)
    {
        using var disc = Fill(isChosen ? paper : pad);
        canvas.DrawCircle(Side / 2f, Side / 2f, 36, disc);
        if (!isChosen)
            return;
        using var ring = Line(deepPink, 5);
        canvas.DrawCircle(Side / 2f, Side / 2f, 39, ring);
    }
}
