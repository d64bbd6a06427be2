using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

static class Figures
{
    /// <param name="at">The position of the figure on the canvas.</param>
    /// <param name="level">The y coordinate in the figure that is drawn at this position: 0 for the feet, negative above them.</param>
    /// <param name="seen">The area in which the figure is visible. Null for the whole canvas.</param>
    public static void Draw(SKCanvas canvas, FigureModel figure, SKPoint at, float scale, float level = 0, SKPath? seen = null)
    {
        canvas.Save();
        if (seen != null)
            canvas.ClipPath(seen, antialias: true);
        canvas.Translate(at);
        canvas.Scale(scale);
        canvas.Translate(0, -level);
        figure.Draw(canvas);
        canvas.Restore();
    }

    /// <summary>Draws a sitting pet with a soft shadow below.</summary>
    public static void Sit(SKCanvas canvas, FigureModel pet, SKPoint at, float scale, SKColor shade)
    {
        using (var shadow = Fill(shade, 9 * scale))
            canvas.DrawOval(at.X + 16 * scale, at.Y - 3 * scale, 96 * scale, 15 * scale, shadow);
        Draw(canvas, pet, at, scale);
    }

    /// <summary>Returns a copy of the figure in which the given bones have other angles, in degrees.</summary>
    public static FigureModel Posed(FigureModel figure, params (Bone Bone, float Angle)[] turns)
    {
        var pose = new Dictionary<Bone, float>(figure.Pose);
        foreach (var (bone, angle) in turns)
            pose[bone] = angle;
        return new() { Slots = figure.Slots, Pose = pose, Raised = figure.Raised };
    }

    public static FigureModel Without(FigureModel figure, Bone bone) =>
        new() { Slots = [.. figure.Slots.Where(s => s.Bone != bone)], Pose = figure.Pose };

    /// <summary>Draws two paws on an edge, as if the rest of the animal were hidden behind it.</summary>
    public static void DrawPaws(SKCanvas canvas, SKPoint middle, float apart, float scale, uint fur)
    {
        var paws = new Part();
        foreach (var side in new[] { -1, 1 })
        {
            var x = side * apart;
            paws.Cushion(Curves.Closed(
                    (x - 15, -6), (x - 9, -17), (x + 9, -17), (x + 15, -6), (x + 13, 10), (x, 15), (x - 13, 10)), .8f, FigureMaterial.Felt.In(fur))
                .Crease(1.8f, 2.4f, 1.2f, Curves.Open((x - 5, 14), (x - 5, 3)), Curves.Open((x + 5, 14), (x + 5, 3)));
        }
        canvas.Save();
        canvas.Translate(middle);
        canvas.Scale(scale);
        canvas.SaveLayer();
        paws.Render().Draw(canvas, SKColors.White, SKColors.White);
        canvas.Restore();
        canvas.Restore();
    }
}
