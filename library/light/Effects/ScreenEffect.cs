using System.Diagnostics.CodeAnalysis;

namespace Casolet.Light;

/// <summary>A step of a camera's rendering that runs the given action.</summary>
sealed class EffectPass(int passEvent, Action<Camera> run) : ICameraPass
{
    public int Event => passEvent;

    public void Run(Camera camera) => run(camera);
}

static class EffectResources
{
    /// <summary>Ensures that the target has this size. Replaces it with a new one if necessary.</summary>
    public static void EnsureSize([NotNull] ref RenderTarget? target, float width, float height)
    {
        var (columns, rows) = (Math.Max((int)width, 1), Math.Max((int)height, 1));
        if (target.Exists() && target.Width == columns && target.Height == rows)
            return;
        target?.Destroy();
        target = new RenderTarget(columns, rows);
    }

    /// <summary>Converts a rectangle from world coordinates to coordinates relative to the view, from 0 to 1.</summary>
    public static Rect ToViewCoordinates(Rect view, Rect part) =>
        new((part.X - view.X) / view.Width, (part.Y - view.Y) / view.Height, part.Width / view.Width, part.Height / view.Height);

    public static Material New(string shader) => new(Shader.Find(shader) ?? throw new FileNotFoundException($"The shader {shader} is missing"));
}
