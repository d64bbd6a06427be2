using System.Numerics;
using System.Runtime.CompilerServices;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;
using static Casolet.Solids.Shapes;

namespace Casolet.Art;

/// <summary>Renders wallpapers and floorings, and the borders along the edges of walls and floors.</summary>
public static class WallAndFloorRenderer
{
    const int Version = 1;

    /// <summary>Increase this after changes to <see cref="RenderRoomFramePart"/>. Otherwise, the build uses old images.</summary>
    const int RoomFrameImagesVersion = 1;

    const int RaysPerPixel = 8;
    const float Size = House.Size;

    /// <summary>The light of an empty room. The sun is high above the side without walls, so that the walls cast no shadow on the floor.</summary>
    internal static readonly Light EmptyRoomLight = Light.Room with
    {
        SunDirection = Vector3.Normalize(new(.42f, .78f, 1.15f)),
        SunColor = Light.Room.SunColor * .78f,
    };

    static readonly Surface plain = new(ColorMath.Rgb(0xF1E2CF));
    static readonly SolidBody wholeFloor = new(Block(V(-3, -3, -3), V(Size + 3, Size + 3, 0), .1), new(ColorMath.Rgb(0xDDB98E)));
    static readonly SolidBody floorWithoutFrontEdge = new(Block(V(-3, -3, -3), V(Size - 1, Size - 1, 0), .1), wholeFloor.Surface);
    static readonly SolidBody rightWall = new(Block(V(-3, -House.WallThickness, 0), V(Size, 0, House.WallHeight), .1), plain);
    static readonly SolidBody leftWall = new(Block(V(-House.WallThickness, -3, 0), V(0, Size, House.WallHeight), .1), plain);

    /// <summary>Returns the image of a floor, at twice its size in the game.</summary>
    public static SKBitmap GetFloor(Paper paper, PictureStore store) => Get(paper, store)["floor"].Bitmap;

    /// <summary>Returns the image of one wall. A wall measures 473 x 580.5 pixels in the game, and this image is twice as large.</summary>
    public static SKBitmap GetWall(Paper paper, bool left, PictureStore store) => Get(paper, store)[left ? "left" : "right"].Bitmap;

    static readonly ConditionalWeakTable<Paper, string> digests = [];
    static readonly Lazy<string> roomFrameDigest = new(ComputeRoomFrameDigest);

    public static string DigestOf(Paper paper) => digests.GetValue(paper, ComputeDigest);

    /// <summary>A digest of everything that determines how the frame around the walls and the floor looks.</summary>
    public static string RoomFrameDigest => roomFrameDigest.Value;

    /// <summary>A digest for the images of wall and floor borders. It changes when they look different or are cut in another way.</summary>
    public static string RoomFrameImagesDigest => $"{RoomFrameDigest}-{RoomFrameImagesVersion}";

    static string ComputeDigest(Paper paper)
    {
        var hasher = new ModelHasher();
        return hasher.Add(Renderer.Version, Version, RaysPerPixel, paper.IsFloorCovering ? 1 : 0).Add(paper.Solids).Digest();
    }

    static IReadOnlyDictionary<string, Picture> Get(Paper paper, PictureStore store) => store.Get(DigestOf(paper), () => paper.IsFloorCovering
        ? new Dictionary<string, Picture> { ["floor"] = new(RenderFloor(paper), default) }
        : new Dictionary<string, Picture>
        {
            ["left"] = new(RenderWall(paper, left: true), default),
            ["right"] = new(RenderWall(paper, left: false), default),
        }, paper.Name);

    /// <summary>Returns the pictures of the trim and the garden around a room, sorted from back to front.</summary>
    public static IReadOnlyDictionary<string, Picture> GetRoomFrame(PictureStore store) =>
        store.Get(RoomFrameImagesDigest, static () => House.Frame.Index().Reverse().OrderBy(static p => House.IsGarden(p.Item.Name))
            .ToDictionary(static p => p.Item.Name, static p => RenderRoomFramePart(p.Index)), "the frame of rooms");

    static string ComputeRoomFrameDigest()
    {
        var hasher = new ModelHasher();
        return hasher.Add(Renderer.Version, Version, RaysPerPixel).Add(House.Frame.SelectMany(p => p.Part.Solids)).Digest();
    }

    /// <summary>
    /// Renders a part of a room's frame, without the areas that other parts in front of it hide. Parts of the garden
    /// only hide each other, because the garden can be missing.
    /// </summary>
    static Picture RenderRoomFramePart(int index)
    {
        var isGarden = House.IsGarden(House.Frame[index].Name);
        var before = House.Frame.Where((other, i) => House.IsGarden(other.Name) ? isGarden && i < index : isGarden || i < index);
        return new Renderer(House.Frame[index].Part.Solids, Camera.Room, EmptyRoomLight, RaysPerPixel,
            hiding: [.. before.SelectMany(static other => other.Part.Solids)], shading: [floorWithoutFrontEdge, rightWall, leftWall]).Draw();
    }

    static SKBitmap RenderFloor(Paper paper) =>
        RenderArea(paper.Solids, [At(0, 0), At(Size, 0), At(Size, Size), At(0, Size)], quarters: 0, [rightWall, leftWall]);

    static SKBitmap RenderWall(Paper paper, bool left)
    {
        // `other` is the room's second wall. Only its shadow is drawn.
        var other = left ? new SolidBody(Block(V(Size, 0, 0), V(Size + 3, Size, House.WallHeight), .1), plain) : leftWall;
        float slope = left ? -1 : 1;
        SKPoint Wall(float x, float up) => new(x * Cell.Wide, slope * x * Cell.High - up * Cell.VerticalStep * 2);
        return RenderArea(paper.Solids, [Wall(0, 0), Wall(0, House.WallCells), Wall(Size, House.WallCells), Wall(Size, 0)],
            left ? 1 : 0, [wholeFloor, other]);
    }

    static SKPoint At(float x, float y) => new(Cell.At(x, y).X * 2, Cell.At(x, y).Y * 2);

    /// <summary>Renders the area between the given corners. Its edges aren't antialiased, so that it meets adjacent images without a gap.</summary>
    static SKBitmap RenderArea(IReadOnlyList<SolidBody> model, SKPoint[] corners, int quarters, IReadOnlyList<SolidBody> shading)
    {
        float left = corners.Min(c => c.X), top = corners.Min(c => c.Y), right = corners.Max(c => c.X), bottom = corners.Max(c => c.Y);
        var window = new SKRectI((int)MathF.Floor(left), (int)MathF.Floor(top), (int)MathF.Ceiling(right), (int)MathF.Ceiling(bottom));
        var picture = new Renderer(model, Camera.Room.Turned(quarters), EmptyRoomLight.Turned(quarters), RaysPerPixel, shading: shading).Draw(window);
        var cut = new SKBitmap(window.Width, window.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(cut);
        canvas.Translate(-window.Left, -window.Top);
        using var outline = new SKPathBuilder();
        outline.AddPoly(corners, close: true);
        using var path = outline.Detach();
        canvas.ClipPath(path, antialias: false);
        picture.Draw(canvas);
        return cut;
    }
}
