namespace Casolet.Content.Things;

/// <summary>A part of an item that moves in a loop, such as a pendulum. The build draws one picture for each pose.</summary>
/// <param name="Rest">The shapes in the pose that still pictures show. They also belong to the item's <see cref="Model3D.Solids"/>.</param>
/// <param name="Frames">The poses in the order in which they are shown, with their start times in seconds. A pose can be shown twice.</param>
/// <param name="Duration">Length of the loop, in seconds.</param>
public sealed record MovingPart(
    IReadOnlyList<SolidBody> Rest, IReadOnlyList<IReadOnlyList<SolidBody>> Poses, IReadOnlyList<(double Start, int Pose)> Frames, double Duration)
{
    /// <summary>The width of a cell in the game's pictures, in pixels. Steps of about one pixel look smooth.</summary>
    const double PixelsPerCell = 7.6;

    const double MaxPicturesPerSecond = 30, PicturesPerSecondOfChangingParts = 20;

    /// <summary>Creates a part that changes its shape, such as flames.</summary>
    /// <param name="create">Returns the part at a time from 0 to 1. At 1, it must look like at 0.</param>
    public static MovingPart Change(double seconds, Func<double, Model3D> create)
    {
        var count = (int)(seconds * PicturesPerSecondOfChangingParts);
        var poses = Enumerable.Range(0, count).Select(pose => create((double)pose / count).Solids).ToList();
        return new(poses[0], poses, [.. Enumerable.Range(0, count).Select(pose => (seconds * pose / count, pose))], seconds);
    }

    /// <summary>Creates a part that swings to both sides of its place in the model.</summary>
    public static MovingPart Swing(Model3D part, Vector3 pivot, Vector3 axis, double degrees, double seconds)
    {
        var count = CountPoses(part, pivot, axis, degrees * 2, seconds);
        // The part is slow at both ends, so there, each picture is shown for longer.
        double StartOf(int pose) => pose == 0 ? 0 : seconds / Math.Tau * Math.Acos(1 - (2 * pose - 1d) / (count - 1));
        var there = Enumerable.Range(0, count).Select(pose => (StartOf(pose), pose));
        var back = Enumerable.Range(1, count - 1).Reverse().Select(pose => (seconds - StartOf(pose), pose - 1));
        return new(part.Solids, Turn(part, pivot, axis, count, pose => degrees * (2d * pose / (count - 1) - 1)), [.. there, .. back], seconds);
    }

    /// <summary>Creates a part that turns in one direction.</summary>
    /// <param name="degrees">The angle after which the part looks the same again: 360, or 90 for a wheel with four spokes.</param>
    /// <param name="seconds">Duration of a turn by this angle.</param>
    public static MovingPart Rotate(Model3D part, Vector3 pivot, Vector3 axis, double seconds, double degrees = 360)
    {
        var count = CountPoses(part, pivot, axis, degrees, seconds);
        return new(part.Solids, Turn(part, pivot, axis, count, pose => degrees * pose / count),
            [.. Enumerable.Range(0, count).Select(pose => (seconds * pose / count, pose))], seconds);
    }

    static IReadOnlyList<SolidBody>[] Turn(Model3D part, Vector3 pivot, Vector3 axis, int count, Func<int, double> angleOf) =>
        [.. Enumerable.Range(0, count).Select(pose => part.Solids.Select(solid => Turn(solid, pivot, axis, angleOf(pose))).ToList())];

    static SolidBody Turn(SolidBody solid, Vector3 pivot, Vector3 axis, double degrees)
    {
        var back = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), (float)(-degrees * Math.PI / 180));
        Vector3 InRestPose(Vector3 point) => pivot + Vector3.Transform(point - pivot, back);
        // The pattern and the grain turn with the shape.
        var surface = solid.Surface;
        return new(solid.Shape.Move(-pivot).Turn(axis, degrees).Move(pivot), surface with
        {
            Pattern = point => surface.At(InRestPose(point)),
            Grain = surface.Grain is { } grain ? point => grain(InRestPose(point)) : null,
        });
    }

    static int CountPoses(Model3D part, Vector3 pivot, Vector3 axis, double degrees, double seconds)
    {
        var radius = part.Solids.SelectMany(static solid => solid.Shape.Corners())
            .Max(corner => Vector3.Cross(corner - pivot, Vector3.Normalize(axis)).Length());
        return Math.Max(2, (int)Math.Min(radius * degrees * Math.PI / 180 * PixelsPerCell, seconds * MaxPicturesPerSecond));
    }
}

/// <summary>A particle effect of an item, such as steam.</summary>
/// <param name="Name">The end of the name of its template: Gfx_House_*.blueprint in content/common/Particles/NonUI/House.</param>
/// <param name="At">Where the particles appear. In rotations in which the item hides this point, there is no effect.</param>
/// <param name="IsAlwaysOn">Whether players can't switch the effect off. Ignored for items with a light or a sound.</param>
public sealed record ItemEffect(string Name, Vector3 At, bool IsAlwaysOn);
