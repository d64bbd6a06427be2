namespace Casolet.Content.Things;

/// <summary>A part of an item that moves in a loop, such as a pendulum. The build draws one picture for each pose.</summary>
/// <param name="Rest">The part as still pictures show it. These shapes also belong to the item's <see cref="Model3D.Solids"/>.</param>
/// <param name="Frames">The poses in the order in which they are shown, as indexes, with their start times in seconds.</param>
/// <param name="Duration">Length of the loop, in seconds.</param>
public sealed record MovingPart(
    IReadOnlyList<SolidBody> Rest, IReadOnlyList<IReadOnlyList<SolidBody>> Poses, IReadOnlyList<(double Start, int Pose)> Frames, double Duration)
{
    /// <summary>The width of a cell in the game's pictures, in pixels.</summary>
    const double PixelsPerCell = 7.6;

    const double PosesPerPixel = 1.2, MaxFramesPerSecond = 30;

    /// <summary>Whether the part casts a shadow on the rest of the item. The shadow doesn't move: it is always that of <see cref="Rest"/>.</summary>
    public bool CastsShadow { get; init; } = true;

    /// <summary>Creates a part that turns around an axis.</summary>
    /// <param name="degrees">The angle at position 1.</param>
    /// <param name="loop">See <see cref="Change"/>.</param>
    public static MovingPart Turn(Model3D part, Vector3 pivot, Vector3 axis, double degrees, params (double Seconds, double Position)[] loop)
    {
        var radius = part.Solids.SelectMany(static solid => solid.Shape.Corners())
            .Max(corner => Vector3.Cross(corner - pivot, Vector3.Normalize(axis)).Length());
        return Create(position => [.. part.Solids.Select(solid => solid.Turn(pivot, axis, degrees * position))],
            radius * Math.Abs(degrees) * Math.PI / 180, loop);
    }

    /// <summary>Creates a part that moves in a straight line.</summary>
    /// <param name="way">The distance at position 1, in cells.</param>
    /// <param name="loop">See <see cref="Change"/>.</param>
    public static MovingPart Slide(Model3D part, Vector3 way, params (double Seconds, double Position)[] loop) =>
        Create(position => [.. part.Solids.Select(solid => solid.Put(way * (float)position))], way.Length(), loop);

    /// <summary>Creates a part that turns evenly in one direction.</summary>
    /// <param name="seconds">Duration of a full turn.</param>
    public static MovingPart Rotate(Model3D part, Vector3 pivot, Vector3 axis, double seconds) =>
        Turn(part, pivot, axis, 360, (0, 0), (seconds, 1)) with { CastsShadow = false };

    /// <summary>Creates a part that always swings to both sides, such as a pendulum.</summary>
    /// <param name="degrees">The largest angle, on both sides.</param>
    /// <param name="seconds">Duration of a swing to the other side and back.</param>
    public static MovingPart Swing(Model3D part, Vector3 pivot, Vector3 axis, double degrees, double seconds) =>
        Turn(part, pivot, axis, degrees, (0, -1), (seconds / 2, 1), (seconds, -1));

    /// <summary>Returns a loop for parts that swing to both sides of position 0, each time less, and then rest there.</summary>
    /// <param name="seconds">Duration of a swing to the other side and back.</param>
    public static (double Seconds, double Position)[] Settle(double seconds, int swings, double restSeconds) =>
    [
        (0, 0), .. Enumerable.Range(0, swings * 2).Select(i => (seconds * (i + .5) / 2, (i % 2 == 0 ? 1 : -1) * (1 - i / (swings * 2d)))),
        (seconds * (swings + .25), 0), (seconds * (swings + .25) + restSeconds, 0),
    ];

    /// <summary>Creates a part that changes its shape, such as flames.</summary>
    /// <param name="create">Returns the part at a position. Still pictures show position 0.</param>
    /// <param name="travel">How far the fastest point of the part moves from position 0 to 1, in cells. Longer paths need more poses.</param>
    /// <param name="loop">
    /// The positions of the part, with their times in seconds. The part moves softly from each position to the next. At the last one, it must look
    /// as at the first, because the loop begins again.
    /// </param>
    public static MovingPart Change(Func<double, Model3D> create, double travel, params (double Seconds, double Position)[] loop) =>
        Create(position => create(position).Solids, travel, loop);

    static MovingPart Create(Func<double, IReadOnlyList<SolidBody>> create, double travel, (double Seconds, double Position)[] loop)
    {
        var steps = Math.Max(1, Math.Round(travel * PixelsPerCell * PosesPerPixel));
        var duration = loop[^1].Seconds;
        var (frames, poses) = (new List<(double, int)>(), new List<double>());
        for (var frame = 0; frame < duration * MaxFramesPerSecond; frame++)
        {
            // Rounded down, so that position 1 of a full turn, which looks like position 0, needs no pose.
            var step = Math.Floor(GetPosition(loop, frame / MaxFramesPerSecond) * steps + 1e-6);
            if (frame > 0 && step == poses[frames[^1].Item2])
                continue;
            if (!poses.Contains(step))
                poses.Add(step);
            frames.Add((frame / MaxFramesPerSecond, poses.IndexOf(step)));
        }
        return new(create(0), [.. poses.Select(step => create(step / steps))], frames, duration);
    }

    // Interpolates with a smooth curve that never goes beyond the given positions.
    static double GetPosition((double Seconds, double Position)[] loop, double seconds)
    {
        var next = Array.FindIndex(loop, key => key.Seconds > seconds);
        var (from, to) = (loop[next - 1], loop[next]);
        var length = to.Seconds - from.Seconds;
        var t = (seconds - from.Seconds) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * from.Position + (t3 - 2 * t2 + t) * length * GetSpeed(next - 1)
            + (3 * t2 - 2 * t3) * to.Position + (t3 - t2) * length * GetSpeed(next);

        // The speed at a key is 0 where the part turns back or rests.
        double GetSpeed(int key)
        {
            var (before, after) = (GetMeanSpeed(key == 0 ? loop.Length - 1 : key), GetMeanSpeed(key == loop.Length - 1 ? 1 : key + 1));
            return before * after <= 0 ? 0 : 2 * before * after / (before + after);
        }

        double GetMeanSpeed(int end) => (loop[end].Position - loop[end - 1].Position) / (loop[end].Seconds - loop[end - 1].Seconds);
    }
}
