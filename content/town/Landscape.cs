using Casolet.Content.Things;
using SkiaSharp;

namespace Casolet.Content.Town;

/// <summary>Renders the objects between the town's homes and draws them on the map: first all shadows, then the objects from back to front.</summary>
sealed class Landscape(SKCanvas canvas, int rays)
{
    // The town is drawn at half the scale of rooms.
    static readonly Camera above = Camera.Room with { PixelsPerUnit = Camera.Room.PixelsPerUnit / 2 };

    readonly List<(SKPoint At, Task<(Picture Thing, Picture Shadow)> Taken)> standing = [];

    /// <summary>Adds an object to the map. X and Y are the position of its middle, in pixels.</summary>
    public void AddModel(Model3D thing, float x, float y, bool turned = false) =>
        standing.Add((new(x, y), Task.Run(() => Take(thing, turned, rays))));

    /// <summary>Renders an object and its shadow. The origin of both pictures is the center of the object's base.</summary>
    public static (Picture Thing, Picture Shadow) Take(Model3D thing, bool turned, int rays)
    {
        var (camera, light) = turned ? (above.Turned(1), Light.Room.Turned(1)) : (above, Light.Room);
        var renderer = new Renderer(thing.Solids, camera, light, rays, ShadowReceivers.Floor);
        var middle = camera.Project(new(thing.Length / 2f, thing.Depth / 2f, 0));
        var (picture, shadow) = (renderer.Draw(), renderer.Shadow());
        // The shadow has half the resolution of the picture, so its origin moves by half as many pixels.
        return (picture with { Origin = picture.Origin + new SKSize(middle.X, middle.Y) },
            shadow with { Origin = shadow.Origin + new SKSize(middle.X / 2, middle.Y / 2) });
    }

    /// <summary>Returns the paint for drawing pictures of shadows onto grass. It makes them slightly transparent.</summary>
    public static SKPaint CreateShadowPaint() => new() { Color = SKColors.White.WithAlpha(158) };

    public void Draw()
    {
        using var faint = CreateShadowPaint();
        foreach (var (at, taken) in standing)
            Draw(at, () => taken.Result.Shadow.DrawAsShadow(canvas, faint));
        foreach (var (at, taken) in standing.OrderBy(static one => one.At.Y))
            Draw(at, () => taken.Result.Thing.Draw(canvas));
    }

    void Draw(SKPoint at, Action draw)
    {
        canvas.Save();
        canvas.Translate(at);
        draw();
        canvas.Restore();
    }
}
