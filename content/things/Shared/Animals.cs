namespace Casolet.Content.Things.Shared;

public static class Animals
{
    /// <summary>Creates the right wing of a dragon, which faces the front. The origin is its root.</summary>
    public static Shape DragonWing(double length)
    {
        // The upper edge is an arch. Three scallops lead from the tip back to the root.
        (Vector2 Start, Vector2 Bend, Vector2 End)[] edges =
        [
            (P(0, 0), P(.1, .9), P(.8, 1.05)), (P(.8, 1.05), P(.6, .65), P(.85, .35)),
            (P(.85, .35), P(.55, .3), P(.5, -.05)), (P(.5, -.05), P(.25, .05), P(0, -.25)),
        ];
        var outline = edges.SelectMany(edge => Enumerable.Range(0, 8).Select(i => (float)length
            * Vector2.Lerp(Vector2.Lerp(edge.Start, edge.Bend, i / 8f), Vector2.Lerp(edge.Bend, edge.End, i / 8f), i / 8f)));
        return Slab(new([.. outline]), length * .14, length * .06);
    }

    /// <summary>Creates a sleeping animal whose back rises and sinks slowly. Its item should set <see cref="Model3D.IsAlwaysOn"/>.</summary>
    /// <param name="create">Returns the animal. The parameter is how much higher its back is than in still pictures, in cells.</param>
    public static MovingPart Breathe(Func<double, Model3D> create, Vector3 at, double scale = 1) =>
        // The travel is that of several cells, so that the steps between the poses are too small to see.
        MovingPart.Change(position => Model3D.Part().Put(create(position * .3), at, scale), travel: 1, (0, 0), (1.7, 1), (3.9, 0));
}
