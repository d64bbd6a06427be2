using Casolet.Content.Things;
using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.Scenes;

/// <summary>
/// Level ground seen from the front: x runs to the right, y towards the viewer, z up. Shadows are drawn first,
/// then everything that stands there from back to front.
/// </summary>
/// <param name="origin">Where the ground's zero point lies on the canvas.</param>
sealed class Meadow(SKCanvas canvas, SKPoint origin, float pixelsPerUnit, int samples)
{
    /// <summary>Degrees from which one looks down.</summary>
    const float Down = 15;

    /// <summary>How dark shadows are; grass takes less than a floor.</summary>
    public float Shade { get; init; } = .7f;

    /// <summary>Where shadows can fall, if the ground ends within the picture.</summary>
    public SKPath? Ground { get; init; }

    /// <summary>What figures throw shadows with.</summary>
    static readonly Thing somebody = Thing.Part(1, 1).Add(new Surface(Vector3.One),
        Egg(V(0, 0, 15.4f), V(4.6f, 4.4f, 4.2f)), Turned(V(0, 0, 3.6f), .5f, (3, 0), (1.6f, 6.5f)),
        Rod(V(.8f, -.8f, .6f), V(.8f, -.8f, 5), 1.1f, .8f), Rod(V(-.8f, .8f, .6f), V(-.8f, .8f, 5), 1.1f, .8f));

    readonly Camera front = Camera.Looking(0, Down, pixelsPerUnit);
    readonly List<(float Depth, Action Draw)> standing = [];
    readonly List<Action> shadows = [];

    public SKPoint At(float x, float y, float z = 0)
    {
        var at = front.Project(new(x, y, z));
        return new(origin.X + at.X, origin.Y + at.Y);
    }

    /// <summary>Stands a thing with its middle at a place, turned by some degrees. Answers where its points lie on the canvas.</summary>
    public Func<Vector3, SKPoint> Stand(Thing model, float x, float y, float turn = 0, float z = 0)
    {
        var camera = Camera.Looking(turn, Down, pixelsPerUnit);
        var middle = camera.Project(new(model.Length / 2, model.Depth / 2, 0));
        var at = At(x, y, z) - new SKSize(middle.X, middle.Y);
        var renderer = new Renderer(model.Solids, camera, Morning(turn), samples, Grounds.Floor);
        var picture = Task.Run(() => renderer.Draw());
        if (z <= 0)
        {
            var shadow = Task.Run(renderer.Shadow);
            shadows.Add(() => DrawShadow(shadow.Result, at));
        }
        standing.Add((y + z * .01f, () => canvas.Stamp(picture.Result.Bitmap, at - picture.Result.Origin)));
        return point =>
        {
            var off = camera.Project(point);
            return new(at.X + off.X, at.Y + off.Y);
        };
    }

    /// <summary>A figure. Its height is that of a person, in units.</summary>
    public void Live(Doll doll, float x, float y, float tall)
    {
        var at = At(x, y);
        var scale = tall * pixelsPerUnit / 860;
        var size = Camera.Looking(0, Down, tall * pixelsPerUnit / 26);
        var shadow = Task.Run(() => new Renderer(somebody.Solids, size, Morning(0), samples, Grounds.Floor).Shadow());
        shadows.Add(() => DrawShadow(shadow.Result, at));
        standing.Add((y, () => Figures.Draw(canvas, doll, at, scale)));
    }

    /// <summary>Anything else that has its place among the things.</summary>
    public void Add(float depth, Action draw) => standing.Add((depth, draw));

    public void Draw()
    {
        canvas.Save();
        if (Ground != null)
            canvas.ClipPath(Ground, antialias: true);
        shadows.ForEach(draw => draw());
        canvas.Restore();
        foreach (var (_, draw) in standing.OrderBy(s => s.Depth))
            draw();
    }

    void DrawShadow(Picture shadow, SKPoint at)
    {
        using var faint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(Shade * 255)) };
        canvas.Save();
        canvas.Translate(at);
        shadow.DrawAsShadow(canvas, faint);
        canvas.Restore();
    }

    /// <summary>The sun stands behind the viewer's left shoulder, however a thing is turned.</summary>
    static Light Morning(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        Vector3 right = new(cos, -sin, 0), near = new(sin, cos, 0);
        return Light.Room with
        {
            Sun = Vector3.Normalize(right * -.55f + near * .85f + Vector3.UnitZ * .85f),
            Fill = Vector3.Normalize(right + near * .4f + Vector3.UnitZ * .4f),
        };
    }
}
