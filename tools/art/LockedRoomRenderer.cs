using System.Numerics;
using Casolet.Content.Things;
using Casolet.Content.Things.Outdoors;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws the unfinished room and the empty plots of land that the game shows in place of locked rooms.</summary>
public static class LockedRoomRenderer
{
    const int Version = 2, RaysPerPixel = 8;

    /// <summary>The name of the picture for the room that the player unlocks next. Later rooms are shown as empty plots of land.</summary>
    public const string NextRoomPicture = "nextRoom";

    /// <summary>The name of the picture with moving boxes, which are in a new room until it is furnished.</summary>
    public const string MovingBoxesPicture = "movingBoxes";

    /// <summary>Prefix of the picture names for plots of land where the player can build rooms later. The number of the room follows.</summary>
    public const string PlotPicturePrefix = "plot";

    public static string GetPlotPictureName(int room) => $"{PlotPicturePrefix}{room}";

    /// <summary>Returns the pictures that the game shows in place of locked rooms, by name. Those of plots have half the usual resolution.</summary>
    public static IReadOnlyDictionary<string, Picture> GetPictures(PictureStore store) => store.Get(ModelDigest, () =>
    {
        var pictures = new Dictionary<string, Picture>
        {
            [NextRoomPicture] = new RoomRenderer(store, store).DrawFurnitureOnto(RenderEmptyRoom(), NextRoomPlan),
        };
        for (var room = 3; room <= 6; room++)
            pictures[GetPlotPictureName(room)] = RenderPlot(room);
        return pictures;
    }, "rooms to come");

    /// <summary>Returns a picture of the packed moving boxes that are in a new room until it is furnished. The room itself isn't drawn.</summary>
    public static Picture GetPackedMovingBoxes(PictureStore store) =>
        new RoomRenderer(store, store).DrawFurnitureOnto(new(new SKBitmap(2200, 2200), new(1100, 900)), NextRoomPlan).Trimmed();

    static RoomPlan NextRoomPlan => Catalogue.Rooms.Single(static room => room.Name == "NextRoom");

    static readonly Lazy<string> modelDigest = new(ComputeModelDigest);

    public static string ModelDigest => modelDigest.Value;

    static string ComputeModelDigest()
    {
        var hasher = new ModelHasher();
        hasher.Add(Renderer.Version, Version, RaysPerPixel).Add(BuildingSite.Shell().Solids);
        for (var room = 3; room <= 6; room++)
            foreach (var (thing, x, y, turn) in BuildingPlots.Of(room))
                hasher.Add(x, y, turn).Add(thing.Solids);
        foreach (var placed in NextRoomPlan.Furniture)
            hasher.Add(placed.X, placed.Y, placed.Up, placed.Degree).Add(placed.Model.Solids);
        return hasher.Digest();
    }

    /// <summary>Renders an empty room as it stands in the garden, with its shadow on the grass.</summary>
    public static Picture RenderEmptyRoom()
    {
        var shell = new Renderer(BuildingSite.Shell().Solids, Camera.Room, WallAndFloorRenderer.EmptyRoomLight, RaysPerPixel).Draw();
        var raised = Model3D.Part().Put(BuildingSite.Shell(), new(0, 0, House.FoundationHeight));
        var shadow = new Renderer(raised.Solids, Camera.Room, Light.Room, RaysPerPixel, ShadowReceivers.Floor).Shadow();
        const int around = 240;
        var corner = shell.Origin + new SKSize(around, around);
        var picture = new SKBitmap(shell.Bitmap.Width + 2 * around, shell.Bitmap.Height + 2 * around);
        using var canvas = new SKCanvas(picture);
        canvas.Translate(corner);
        using (var faint = CreateGrassShadowPaint())
            canvas.SaveLayer(faint);
        canvas.Save();
        canvas.Translate(0, House.FoundationHeight * Model3D.CellsPerUnit * Cell.VerticalStep * 2);
        shadow.DrawAsShadow(canvas);
        canvas.Restore();
        // Fade out the room's long shadow towards the right edge of the picture.
        const float side = House.Size * Cell.Wide, from = side - 60, to = side + around - 20;
        var rim = SKShader.CreateLinearGradient(new(from, 0), new(to, 0), [SKColors.White, SKColors.Transparent], SKShaderTileMode.Clamp);
        using (var fade = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = rim })
            canvas.DrawPaint(fade);
        canvas.Restore();
        shell.Draw(canvas);
        return new Picture(picture, corner).Trimmed();
    }

    /// <summary>Returns the paint for shadows on grass, which are weaker than on a floor.</summary>
    static SKPaint CreateGrassShadowPaint() => new() { Color = SKColors.White.WithAlpha(150) };

    /// <summary>
    /// Draws the plot of land that the player sees in place of a locked room, at half the usual resolution.
    /// The origin is the back corner of the room's floor.
    /// </summary>
    public static Picture RenderPlot(int room)
    {
        var camera = Camera.Room with { PixelsPerUnit = Camera.Room.PixelsPerUnit / 2 };
        var things = BuildingPlots.Of(room).Select(placed =>
        {
            var (thing, x, y, turn) = placed;
            var solids = Model3D.Part().Put(thing, Vector3.Zero, turn: turn).Solids;
            var renderer = new Renderer(solids, camera, Light.Room, RaysPerPixel, ShadowReceivers.Floor);
            Vector3 low = solids.Select(s => s.Shape.Low).Aggregate(Vector3.Min), high = solids.Select(s => s.Shape.High).Aggregate(Vector3.Max);
            return (At: Cell.At(x, y), Depth: x + y + (low.X + high.X + low.Y + high.Y) / 2, Picture: renderer.Draw(), Shadow: renderer.Shadow());
        }).OrderBy(thing => thing.Depth).ToList();

        var corner = new SKPoint(620, 160);
        var picture = new SKBitmap(1240, 800);
        using var canvas = new SKCanvas(picture);
        canvas.Translate(corner.X, corner.Y + House.FoundationHeight * Model3D.CellsPerUnit * Cell.VerticalStep);
        using var faint = CreateGrassShadowPaint();
        foreach (var thing in things)
            At(thing.At, () => thing.Shadow.DrawAsShadow(canvas, faint));
        foreach (var thing in things)
            At(thing.At, () => thing.Picture.Draw(canvas));
        return new Picture(picture, corner).Trimmed();

        void At(SKPoint at, Action draw)
        {
            canvas.Save();
            canvas.Translate(at);
            draw();
            canvas.Restore();
        }
    }
}
