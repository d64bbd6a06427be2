using System.Numerics;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;
using static Casolet.Solids.Shapes;

namespace Casolet.Art;

/// <summary>Takes the pictures of papers and of the wood and stone around them, in the empty room's own light.</summary>
static class PaperStudio
{
    const int Rays = 8;
    const float Size = House.Size;

    /// <summary>Walls must not shade the floor, so the empty room has its own sun, high over the open corner.</summary>
    static readonly Light Open = Light.Room with
    {
        Sun = Vector3.Normalize(new(.42f, .78f, 1.15f)),
        SunColour = Light.Room.SunColour * .78f,
    };

    static readonly Surface Plain = new(Paint.Rgb(0xF1E2CF));
    static readonly Solid FloorBehind = new(Block(V(-3, -3, -3), V(Size + 3, Size + 3, 0), .1), new(Paint.Rgb(0xDDB98E)));
    static readonly Solid RightWall = new(Block(V(-3, -House.WallThick, 0), V(Size, 0, House.WallHigh), .1), Plain);
    static readonly Solid LeftWall = new(Block(V(-House.WallThick, -3, 0), V(0, Size, House.WallHigh), .1), Plain);

    /// <summary>The whole floor, 946 x 473 pixels of the room.</summary>
    public static SKBitmap TakeFloor(Paper paper)
    {
        SKPoint[] corners = [At(0, 0), At(Size, 0), At(Size, Size), At(0, Size)];
        return Take(paper.Solids, corners, quarters: 0, [RightWall, LeftWall]);
    }

    /// <summary>One wall, 473 x 580.5 pixels of the room.</summary>
    public static SKBitmap TakeWall(Paper paper, bool left)
    {
        // Seen from itself, the left wall ends at the corner where the right one begins.
        var other = left ? new Solid(Block(V(Size, 0, 0), V(Size + 3, Size, House.WallHigh), .1), Plain) : LeftWall;
        float rise = House.WallHigh * Thing.CellsPerUnit, slope = left ? -1 : 1;
        SKPoint Wall(float x, float up) => new(x * Cell.Wide, slope * x * Cell.High - up * Cell.Rise * 2);
        return Take(paper.Solids, [Wall(0, 0), Wall(0, rise), Wall(Size, rise), Wall(Size, 0)], left ? 1 : 0, [FloorBehind, other]);
    }

    /// <summary>A part of the house's frame; what lies before it is left out of its picture.</summary>
    public static Picture TakeFrame(IReadOnlyList<Solid> part, params IReadOnlyList<Solid>[] before) =>
        new Renderer(part, Camera.Room, Open, Rays, hiding: [.. before.SelectMany(b => b)], shading: [FloorBehind, RightWall, LeftWall]).Draw();

    static SKPoint At(float x, float y) => new(Cell.At(x, y).X * 2, Cell.At(x, y).Y * 2);

    /// <summary>The part of the model inside these corners, cut off sharply: its neighbours go on at the next pixel.</summary>
    static SKBitmap Take(IReadOnlyList<Solid> model, SKPoint[] corners, int quarters, IReadOnlyList<Solid> shading)
    {
        float left = corners.Min(c => c.X), top = corners.Min(c => c.Y), right = corners.Max(c => c.X), bottom = corners.Max(c => c.Y);
        var window = new SKRectI((int)MathF.Floor(left), (int)MathF.Floor(top), (int)MathF.Ceiling(right), (int)MathF.Ceiling(bottom));
        var picture = new Renderer(model, Camera.Room.Turned(quarters), Open.Turned(quarters), Rays, shading: shading).Draw(window);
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
