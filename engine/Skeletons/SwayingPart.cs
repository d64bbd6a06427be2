using System.Numerics;

namespace Casolet.Engine;

/// <summary>Bones that swing, such as those of hair. The tip of each bone is a weight on a spring that pulls it back to the animated pose.</summary>
public sealed class SwayingPart(SwayingPartData data)
{
    const float MaxStepSeconds = 1 / 120f;

    readonly Vector2[] tips = new Vector2[data.Bones.Length];
    readonly Vector2[] speeds = new Vector2[data.Bones.Length];
    readonly Vector2[] lastGoals = new Vector2[data.Bones.Length];
    Matrix3x2 place;
    bool hasBegun;

    public string Name => data.Name;

    /// <summary>How strongly the bones swing, from 0 (not at all) to 1.</summary>
    public float Strength { get; set; } = 1;

    /// <summary>Whether any of the bones is still swinging.</summary>
    internal bool IsMoving { get; private set; }

    internal ReadOnlySpan<int> Bones => data.Bones;

    /// <param name="now">Converts skeleton to world coordinates. Bones swing in world coordinates, so that they react when the object moves.</param>
    internal void Begin(in Matrix3x2 now)
    {
        IsMoving = false;
        var (size, sizeNow) = (place.GetDeterminant(), now.GetDeterminant());
        // If the skeleton was resized or mirrored, adapt the stored positions of its swinging bones.
        if (hasBegun && MathF.Abs(sizeNow - size) > MathF.Abs(size) * 1e-4f && Matrix3x2.Invert(place, out var back))
        {
            var growth = back * now;
            for (var i = 0; i < tips.Length; i++)
                (tips[i], lastGoals[i]) = (Vector2.Transform(tips[i], growth), Vector2.Transform(lastGoals[i], growth));
        }
        place = now;
    }

    internal void End() => hasBegun = true;

    /// <summary>Makes the bones stop swinging.</summary>
    internal void Reset() => hasBegun = false;

    /// <summary>Continues the swinging of a bone, such as one in hair. Returns how far it is rotated from the animated pose, in radians.</summary>
    /// <param name="joint">Start of the bone in the animated pose.</param>
    /// <param name="tip">End of the bone in the animated pose.</param>
    internal float Follow(int index, Vector2 joint, Vector2 tip, float seconds)
    {
        var goal = Vector2.Transform(tip, place);
        var length = Vector2.Distance(Vector2.Transform(joint, place), goal);
        ref var at = ref tips[index];
        ref var speed = ref speeds[index];
        ref var lastGoal = ref lastGoals[index];
        // If the skeleton has jumped to another place, start again at rest, so that its hair isn't dragged across the room. The limit
        // is higher for long frames, in which a skeleton can move farther without a jump.
        if (!hasBegun || Vector2.Distance(at, goal) > 3 * length * Math.Max(1, seconds * 60) || !Matrix3x2.Invert(place, out var back))
        {
            (at, speed, lastGoal) = (goal, Vector2.Zero, goal);
            return 0;
        }
        // Damping only slows down movements relative to the animated pose. Otherwise, skirts would trail behind a walking character.
        var goalSpeed = seconds > 0 ? (goal - lastGoal) / seconds : Vector2.Zero;
        var (offset, drift) = (at - lastGoal, speed - goalSpeed);
        for (; seconds > 0; seconds -= MaxStepSeconds)
        {
            var step = Math.Min(seconds, MaxStepSeconds);
            drift -= (offset * data.Stiffness + drift * data.Damping) * step;
            offset += drift * step;
        }
        (at, speed, lastGoal) = (goal + offset, goalSpeed + drift, goal);
        IsMoving |= offset.LengthSquared() + drift.LengthSquared() * 0.01f > length * length * 1e-6f;
        var (wanted, real) = (tip - joint, Vector2.Transform(at, back) - joint);
        var turn = MathF.Atan2(wanted.X * real.Y - wanted.Y * real.X, Vector2.Dot(wanted, real));
        var limit = data.Limit * (MathF.PI / 180);
        return Math.Clamp(turn, -limit, limit) * Strength;
    }
}
