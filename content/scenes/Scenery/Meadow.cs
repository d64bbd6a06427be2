using Casolet.Content.Things;
using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.Scenes;

/// <summary>
/// A scene of furniture and figures on flat ground, seen from the front. X points to the right,
/// Y towards the viewer, Z up. Shadows are drawn first, then everything else from back to front.
/// </summary>
/// <param name="origin">Where the scene's point (0, 0, 0) is on the canvas.</param>
sealed class Meadow(SKCanvas canvas, SKPoint origin, float pixelsPerUnit, int samples)
{
    /// <summary>The angle between the camera's direction and the ground, in degrees.</summary>
    const float Down = 15;

    public float ShadowOpacity { get; init; } = .7f;

    /// <summary>The area on which shadows are visible. Null if the ground fills the picture.</summary>
    public SKPath? Ground { get; init; }

    /// <summary>A simple model of a person. Figures are flat, so their shadows are rendered from this model.</summary>
    static readonly Model3D personModel = Model3D.Part(1, 1).Add(new Surface(Vector3.One),
        Egg(V(0, 0, 15.4f), V(4.6f, 4.4f, 4.2f)), Lathe(V(0, 0, 3.6f), .5f, (3, 0), (1.6f, 6.5f)),
        Rod(V(.8f, -.8f, .6f), V(.8f, -.8f, 5), 1.1f, .8f), Rod(V(-.8f, .8f, .6f), V(-.8f, .8f, 5), 1.1f, .8f));

    readonly Camera front = Camera.FromAngles(0, Down, pixelsPerUnit);
    readonly List<(float Depth, Action Draw)> standing = [];
    readonly List<Action> shadowDrawActions = [];

    public SKPoint At(float x, float y, float z = 0)
    {
        var at = front.Project(new(x, y, z));
        return new(origin.X + at.X, origin.Y + at.Y);
    }

    /// <summary>
    /// Adds a 3D model with its middle at the given position, rotated by an angle in degrees.
    /// Returns a function that converts points of the model to points on the canvas.
    /// </summary>
    public Func<Vector3, SKPoint> AddModel(Model3D model, float x, float y, float turn = 0, float z = 0)
    {
        var camera = Camera.FromAngles(turn, Down, pixelsPerUnit);
        var middle = camera.Project(new(model.Length / 2, model.Depth / 2, 0));
        var at = At(x, y, z) - new SKSize(middle.X, middle.Y);
        var renderer = new Renderer(model.Solids, camera, Morning(turn), samples, ShadowReceivers.Floor);
        var picture = Task.Run(() => renderer.Draw());
        if (z <= 0)
        {
            var shadow = Task.Run(renderer.Shadow);
            shadowDrawActions.Add(() => DrawShadow(shadow.Result, at));
        }
        standing.Add((y + z * .01f, () => canvas.Stamp(picture.Result.Bitmap, at - picture.Result.Origin)));
        return point =>
        {
            var off = camera.Project(point);
            return new(at.X + off.X, at.Y + off.Y);
        };
    }

    /// <summary>Adds a figure, scaled to the given height in units of the scene.</summary>
    public void Live(FigureModel figure, float x, float y, float tall)
    {
        var at = At(x, y);
        var scale = tall * pixelsPerUnit / 860;
        var size = Camera.FromAngles(0, Down, tall * pixelsPerUnit / 26);
        var shadow = Task.Run(() => new Renderer(personModel.Solids, size, Morning(0), samples, ShadowReceivers.Floor).Shadow());
        shadowDrawActions.Add(() => DrawShadow(shadow.Result, at));
        standing.Add((y, () => Figures.Draw(canvas, figure, at, scale)));
    }

    /// <summary>Adds a custom drawing. It covers all drawings with a lower depth.</summary>
    public void Add(float depth, Action draw) => standing.Add((depth, draw));

    public void Draw()
    {
        canvas.Save();
        if (Ground != null)
            canvas.ClipPath(Ground, antialias: true);
        shadowDrawActions.ForEach(draw => draw());
        canvas.Restore();
        foreach (var (_, draw) in standing.OrderBy(s => s.Depth))
            draw();
    }

    void DrawShadow(Picture shadow, SKPoint at)
    {
        using var faint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(ShadowOpacity * 255)) };
        canvas.Save();
        canvas.Translate(at);
        shadow.DrawAsShadow(canvas, faint);
        canvas.Restore();
    }

    /// <summary>Returns the light for a model that is rotated by this angle. The sun always shines from behind the viewer's left shoulder.</summary>
    static Light Morning(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        Vector3 right = new(cos, -sin, 0), near = new(sin, cos, 0);
        return Light.Room with
        {
            SunDirection = Vector3.Normalize(right * -.55f + near * .85f + Vector3.UnitZ * .85f),
            Fill = Vector3.Normalize(right + near * .4f + Vector3.UnitZ * .4f),
        };
    }
}
