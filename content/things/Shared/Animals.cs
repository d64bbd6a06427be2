namespace Casolet.Content.Things.Shared;

public static class Animals
{
    /// <summary>Creates a sleeping animal whose back rises and sinks slowly. Its item should set <see cref="Model3D.IsAlwaysOn"/>.</summary>
    /// <param name="create">Returns the animal. The parameter is how much higher its back is than in still pictures, in cells.</param>
    public static MovingPart Breathe(Func<double, Model3D> create, Vector3 at, double scale = 1) =>
        // The travel is that of several cells, so that the steps between the poses are too small to see.
        MovingPart.Change(position => Model3D.Part().Put(create(position * .3), at, scale), travel: 1, (0, 0), (1.7, 1), (3.9, 0));
}
