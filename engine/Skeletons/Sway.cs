using System.Numerics;

namespace Casolet.Engine;

/// <summary>The swinging bones of one figure: each tip is a weight on a spring that wants to be where the bone points.</summary>
public sealed class Sway(SwayData data)
{
    const float MostTurn = 0.9f;
    const float LongestStep = 1 / 30f;

    readonly Vector2[] tips = new Vector2[data.Bones.Length];
    readonly Vector2[] speeds = new Vector2[data.Bones.Length];
    Matrix3x2 place;
    bool hasBegun;

    public string Name => data.Name;

    /// <summary>From 0, stiff, to 1.</summary>
    public float Mix { get; set; } = 1;

    /// <summary>Whether something still swings.</summary>
    internal bool IsMoving { get; private set; }

    internal ReadOnlySpan<int> Bones => data.Bones;

    /// <param name="now">From the figure to the world, in which things have weight.</param>
    internal void Begin(in Matrix3x2 now)
    {
        IsMoving = false;
        var (size, sizeNow) = (MathF.Abs(place.GetDeterminant()), MathF.Abs(now.GetDeterminant()));
        // What swings grows with the figure, instead of staying behind.
        if (hasBegun && MathF.Abs(sizeNow - size) > size * 1e-4f && Matrix3x2.Invert(place, out var back))
        {
            var growth = back * now;
            for (var i = 0; i < tips.Length; i++)
                (tips[i], speeds[i]) = (Vector2.Transform(tips[i], growth), Vector2.TransformNormal(speeds[i], growth));
        }
        place = now;
    }

    internal void End() => hasBegun = true;

    /// <summary>Hangs still at the next look.</summary>
    internal void Rest() => hasBegun = false;

    /// <summary>The turn in radians that the bone makes beyond its pose.</summary>
    /// <param name="joint">Where the bone begins, on the figure as it is posed.</param>
    /// <param name="tip">Where the pose wants it to end.</param>
    internal float Follow(int index, Vector2 joint, Vector2 tip, float seconds)
    {
        var goal = Vector2.Transform(tip, place);
        var length = Vector2.Distance(Vector2.Transform(joint, place), goal);
        ref var at = ref tips[index];
        ref var speed = ref speeds[index];
        // A figure that is put elsewhere doesn't drag its hair across the room.
        if (!hasBegun || Vector2.DistanceSquared(at, goal) > 9 * length * length || !Matrix3x2.Invert(place, out var back))
        {
            (at, speed) = (goal, Vector2.Zero);
            return 0;
        }
        for (; seconds > 0; seconds -= LongestStep)
        {
            var step = Math.Min(seconds, LongestStep);
            speed += ((goal - at) * data.Stiffness - speed * data.Damping) * step;
            at += speed * step;
        }
        IsMoving |= Vector2.DistanceSquared(at, goal) + speed.LengthSquared() * 0.01f > length * length * 1e-6f;
        var (wanted, real) = (tip - joint, Vector2.Transform(at, back) - joint);
        var turn = MathF.Atan2(wanted.X * real.Y - wanted.Y * real.X, Vector2.Dot(wanted, real));
        return Math.Clamp(turn, -MostTurn, MostTurn) * Mix;
    }
}
