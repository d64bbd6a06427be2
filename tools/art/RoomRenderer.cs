using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws furnished rooms as they look in the game.</summary>
/// <param name="store">Contains the pictures of the garden and the locked rooms.</param>
/// <param name="inside">Contains the pictures of walls and floors. Its scale determines the size at which rooms are drawn.</param>
public sealed class RoomRenderer(Func<Model3D, RenderedFurniture> render, PictureStore store, PictureStore inside)
{
    /// <summary>Increase this after changes to the drawing code, so that all stored pictures of rooms are drawn again.</summary>
    const int Version = 1;

    /// <summary>Increase this after changes that only affect rooms without a garden, so that their stored pictures are drawn again.</summary>
    const int CacheVersionWithoutGarden = 1;

    const int Margin = 45;
    const float MaxScale = 2;

    public RoomRenderer(PictureStore store, PictureStore inside) : this(thing => RenderedFurniture.Get(thing, inside), store, inside) { }

    // The size at which rooms are drawn, relative to their size in the game.
    readonly float scale = MaxScale * inside.Scale;

    // The pictures that all homes have in common: the garden, the locked rooms, and the frame around each room.
    readonly Lazy<IReadOnlyDictionary<string, Picture>> garden = new(() => GardenRenderer.Get(store)),
        lockedRooms = new(() => LockedRoomRenderer.GetPictures(store)),
        frame = new(() => WallAndFloorRenderer.GetRoomFrame(inside));

    SKPoint BackCorner => new((House.Size * Cell.Wide / 2 + Margin) * scale, (House.WallCells * Cell.VerticalStep + Margin) * scale);

    /// <summary>Returns a digest of everything that is visible in the picture of a room.</summary>
    public static string DigestOf(RoomPlan room) => string.Join(' ',
    [
        Version, WallAndFloorRenderer.DigestOf(room.Walls), WallAndFloorRenderer.DigestOf(room.Floor), WallAndFloorRenderer.RoomFrameDigest,
        .. room.Furniture.Select(static placed => $"{placed.X} {placed.Y} {placed.Up} {placed.Degree} {RenderedFurniture.DigestOf(placed.Model)}"),
    ]);

    /// <summary>Returns a digest of everything that is visible in the picture of a room without its garden.</summary>
    public static string DigestWithoutGarden(RoomPlan room) => $"{CacheVersionWithoutGarden} {DigestOf(room)}";

    public SKBitmap Draw(RoomPlan room) => Draw(room, new(0xFFD9EDC4));

    /// <param name="ground">The color of the background. If it is transparent, the garden is left out.</param>
    public SKBitmap Draw(RoomPlan room, SKColor ground)
    {
        var picture = new SKBitmap((int)(BackCorner.X * 2), (int)(BackCorner.Y + (House.Size * Cell.High + Margin + 50) * scale));
        using var canvas = new SKCanvas(picture);
        canvas.Clear(ground);
        canvas.Translate(BackCorner);
        DrawRoom(canvas, room, border => ground.Alpha > 0 || !House.IsGarden(border));
        return picture;
    }

    /// <summary>Draws a room without the garden, cut out along its walls and the edge of its floor.</summary>
    public Picture DrawWithoutGarden(RoomPlan room)
    {
        const float wall = House.WallCells + 3, side = 2, edge = 4.4f;
        var picture = new SKBitmap((int)(BackCorner.X * 2), (int)(BackCorner.Y + (House.Size * Cell.High + Margin) * scale));
        using var canvas = new SKCanvas(picture);
        canvas.Translate(BackCorner);
        SKPoint[] outline =
        [
            Cell.At(-side, -side, wall), Cell.At(House.Size + side, 0, wall), Cell.At(House.Size + side, 0, -edge),
            Cell.At(House.Size, House.Size, -edge), Cell.At(0, House.Size + side, -edge), Cell.At(0, House.Size + side, wall),
        ];
        using var builder = new SKPathBuilder();
        builder.AddPoly(Array.ConvertAll(outline, corner => new SKPoint(corner.X * scale, corner.Y * scale)), close: true);
        using var around = builder.Detach();
        canvas.ClipPath(around, antialias: true);
        DrawRoom(canvas, room, static border => !House.IsGarden(border));
        return new Picture(picture, default).Trimmed();
    }

    /// <summary>Returns a copy of the picture with the room's items drawn onto it. The room's wallpaper and flooring are not drawn.</summary>
    public Picture DrawFurnitureOnto(Picture shell, RoomPlan room)
    {
        var picture = shell.Bitmap.Copy();
        using var canvas = new SKCanvas(picture);
        canvas.Translate(shell.Origin.X, shell.Origin.Y);
        DrawFurniture(canvas, room);
        return new(picture, shell.Origin);
    }

    /// <summary>Draws a home with its garden. Rooms that aren't in the list are shown as locked.</summary>
    public SKBitmap DrawHome(IReadOnlyList<RoomPlan> rooms)
    {
        var (lawn, corner) = garden.Value[GardenRenderer.LawnPicture];
        var picture = new SKBitmap(lawn.Info);
        using var canvas = new SKCanvas(picture);
        canvas.Translate(corner.X, corner.Y);
        DrawHome(canvas, rooms);
        return picture;
    }

    /// <summary>Draws a square photo of a home's first room, with pale surroundings.</summary>
    public SKBitmap DrawPhoto(IReadOnlyList<RoomPlan> rooms, int side)
    {
        // The width of the room and the position of its back corner, as fractions of the photo's size.
        const float wide = .972f, left = .5f, above = .427f;
        var full = (int)(House.Size * Cell.Wide * scale / wide);
        using var picture = new SKBitmap(full, full);
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Translate(full * left, full * above);
            canvas.Scale(scale);
            DrawHome(canvas, rooms, veil: new(0x55FFFBF0));
        }
        // The photo is more than half as large, so it needs no mipmaps, which would take longer than drawing the home.
        return picture.Resize(picture.Info.WithSize(side, side), new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <param name="veil">A transparent color that covers everything except the first room.</param>
    void DrawHome(SKCanvas canvas, IReadOnlyList<RoomPlan> rooms, SKColor veil = default)
    {
        // For each room: its position in the grid of rooms, and whether its front edges at the left and right are visible.
        (int X, int Y, bool Left, bool Right)[] places =
            [(0, 0, true, true), (0, -1, false, true), (-1, 0, true, false), (-1, -1, false, false), (0, -2, false, true), (-1, -2, false, false)];
        foreach (var thing in garden.Value.Values)
            thing.Draw(canvas);
        for (var i = places.Length - 1; i >= 0; i--)
        {
            if (i == 0)
                canvas.DrawColor(veil, SKBlendMode.SrcOver);
            var (x, y, left, right) = places[i];
            var at = Cell.At(x * House.Size, y * House.Size);
            canvas.Save();
            canvas.Translate(at.X, at.Y);
            if (i > rooms.Count)
                lockedRooms.Value[LockedRoomRenderer.GetPlotPictureName(i + 1)].Draw(canvas);
            else
            {
                canvas.Scale(1 / scale);
                if (i == rooms.Count)
                    LockedRoomRenderer.GetPictures(inside)[LockedRoomRenderer.NextRoomPicture].Draw(canvas);
                else
                    DrawRoom(canvas, rooms[i], border => border switch
                    {
                        "leftBorder2" or "floorBorder2" or "garden2" => left,
                        "rightBorder2" or "floorBorder3" or "garden3" => right,
                        _ => true,
                    });
            }
            canvas.Restore();
        }
    }

    void DrawRoom(SKCanvas canvas, RoomPlan room, Func<string, bool> hasBorder)
    {
        DrawWallsAndFloor(canvas, room, hasBorder);
        DrawFurniture(canvas, room);
    }

    void DrawFurniture(SKCanvas canvas, RoomPlan room)
    {
        var rugs = room.Furniture.Where(t => t.Model.Place == Place.Carpet).ToList();
        var hanging = room.Furniture.Where(t => t.Model.Place == Place.Wall).ToList();
        var standing = room.Furniture.Where(t => t.Model.Place == Place.Floor).ToList();
        foreach (var thing in rugs.Concat(hanging))
        {
            DrawShadow(canvas, thing);
            DrawPicture(canvas, thing);
        }
        canvas.Save();
        using (var floor = CreateAreaPath(0, 0, House.Size, House.Size, 0))
            canvas.ClipPath(floor);
        foreach (var thing in standing.Where(t => t.Host is null))
            DrawShadow(canvas, thing);
        canvas.Restore();
        foreach (var thing in DepthOrder.Sort(standing))
        {
            if (thing.Host is { } host)
                DrawShadowOnHost(canvas, thing, host);
            DrawPicture(canvas, thing);
        }
    }

    void DrawWallsAndFloor(SKCanvas canvas, RoomPlan room, Func<string, bool> hasBorder)
    {
        float half = House.Size * Cell.Wide / 2 * scale, wall = House.WallCells * Cell.VerticalStep * scale;
        canvas.DrawBitmap(WallAndFloorRenderer.GetFloor(room.Floor, inside), -half, 0, SKSamplingOptions.Default);
        canvas.DrawBitmap(WallAndFloorRenderer.GetWall(room.Walls, left: true, inside), -half, -wall, SKSamplingOptions.Default);
        canvas.DrawBitmap(WallAndFloorRenderer.GetWall(room.Walls, left: false, inside), 0, -wall, SKSamplingOptions.Default);
        foreach (var (name, part) in frame.Value)
            if (hasBorder(name))
                part.Draw(canvas);
    }

    void DrawPicture(SKCanvas canvas, Placed thing) => DrawPlacedItem(canvas, thing, turn => turn.Picture.Draw(canvas));

    void DrawShadow(SKCanvas canvas, Placed thing) => DrawPlacedItem(canvas, thing, turn => turn.Shadow.DrawAsShadow(canvas));

    /// <summary>Draws the shadow of an item that stands on another one. The shadow ends at the edge of the lower item.</summary>
    void DrawShadowOnHost(SKCanvas canvas, Placed thing, Placed host)
    {
        using var top = CreateAreaPath(host.X, host.Y, host.EndX, host.EndY, thing.Up);
        canvas.Save();
        canvas.ClipPath(top, antialias: true);
        canvas.SaveLayer();
        DrawShadow(canvas, thing);
        using var within = new SKPaint { BlendMode = SKBlendMode.DstIn };
        canvas.SaveLayer(within);
        DrawPicture(canvas, host);
        canvas.Restore();
        canvas.Restore();
        canvas.Restore();
    }

    void DrawPlacedItem(SKCanvas canvas, Placed placed, Action<RotationPictures> draw)
    {
        // Skip items outside the visible area. Pictures can be a few cells larger than their items.
        const float around = 8;
        var (left, right) = (Cell.At(placed.X - around, placed.EndY + around), Cell.At(placed.EndX + around, placed.Y - around));
        var top = Cell.At(placed.X, placed.Y, placed.Up + House.WallCells + around);
        var bottom = Cell.At(placed.EndX + around, placed.EndY + around, placed.Up);
        if (canvas.QuickReject(new SKRect(left.X * scale, top.Y * scale, right.X * scale, bottom.Y * scale)))
            return;
        var furniture = render(placed.Model);
        var rotation = furniture.GetPictureRotation(placed.Degree);
        var (x, y) = GetOriginCorner(placed, rotation);
        var at = Cell.At(x, y, placed.Up);
        canvas.Save();
        canvas.Translate(MathF.Round(at.X * scale), MathF.Round(at.Y * scale));
        draw(furniture[rotation]);
        canvas.Restore();
    }

    /// <summary>Returns which corner of the item's area is the origin of its 3D model.</summary>
    /// <param name="rotation">The rotation that the item's picture shows. It can differ from the item's own, for example if the item is round.</param>
    static (int X, int Y) GetOriginCorner(Placed placed, int rotation) => rotation switch
    {
        1 => (placed.EndX, placed.Y),
        2 => (placed.EndX, placed.EndY),
        3 => (placed.X, placed.EndY),
        _ => (placed.X, placed.Y),
    };

    SKPath CreateAreaPath(float x, float y, float endX, float endY, float up)
    {
        using var outline = new SKPathBuilder();
        SKPoint Corner(float x, float y) => new(Cell.At(x, y, up).X * scale, Cell.At(x, y, up).Y * scale);
        outline.AddPoly([Corner(x, y), Corner(endX, y), Corner(endX, endY), Corner(x, endY)], close: true);
        return outline.Detach();
    }
}
