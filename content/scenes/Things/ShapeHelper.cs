using Casolet.Content.Things;

namespace Casolet.Content.Scenes;

/// <summary>The outline of a heart for ornaments, and a method that scales models.</summary>
static class ShapeHelper
{
    /// <param name="size">Half the width of the heart.</param>
    public static Outline Heart(float size)
    {
        var edge = new Vector2[40];
        for (var i = 0; i < edge.Length; i++)
        {
            float a = i * MathF.Tau / edge.Length, sin = MathF.Sin(a);
            edge[i] = new Vector2(
                16 * sin * sin * sin,
                13 * MathF.Cos(a) - 5 * MathF.Cos(2 * a) - 2 * MathF.Cos(3 * a) - MathF.Cos(4 * a) + 2) * (size / 16);
        }
        return new(edge);
    }

    /// <summary>Returns a scaled copy of the model.</summary>
    public static Model3D Sized(this Model3D model, float scale)
    {
        var other = Model3D.Part((int)MathF.Round(model.Length * scale), (int)MathF.Round(model.Depth * scale));
        other.Put(model, Vector3.Zero, scale);
        return other;
    }
}
