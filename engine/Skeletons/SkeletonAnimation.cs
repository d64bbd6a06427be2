using System.Numerics;

namespace Casolet.Engine;

/// <summary>Translation, scale and rotation of a bone relative to its rest pose.</summary>
struct BonePose
{
    public static readonly BonePose Rest = new() { Scale = Vector2.One };

    public Vector2 Move, Scale;

    /// <summary>Rotation in degrees.</summary>
    public float Turn;

    public static BonePose Lerp(in BonePose from, in BonePose to, float share) => new()
    {
        Move = Vector2.Lerp(from.Move, to.Move, share),
        Scale = Vector2.Lerp(from.Scale, to.Scale, share),
        Turn = from.Turn + (to.Turn - from.Turn) * share,
    };
}

sealed record BoneMotion(int Bone, KeyframeCurve? Turn, KeyframeCurve? Move, KeyframeCurve? Scale);

/// <param name="Show">The attachments to show in the slot, by name.</param>
/// <param name="Over">The name of another slot. This slot is drawn directly in front of it instead of at its usual place.</param>
/// <param name="AppearsAfterTransition">
/// Whether the attachments only appear after the transition to this animation, because they don't fit other poses.
/// </param>
sealed record SlotMotion(int Slot, KeyframeCurve? Color, AnimatedName? Show, AnimatedName? Over, bool AppearsAfterTransition);

public sealed class SkeletonAnimation(string name, float duration)
{
    public string Name { get; } = name;

    /// <summary>In seconds.</summary>
    public float Duration { get; } = duration;

    internal BoneMotion[] Bones { get; init; } = [];
    internal SlotMotion[] Slots { get; init; } = [];

    /// <summary>Named events that are raised during the animation, with their times in seconds.</summary>
    internal (float Time, string Name)[] Events { get; init; } = [];

    internal void Pose(float time, Span<BonePose> bones)
    {
        foreach (var motion in Bones)
        {
            ref var bone = ref bones[motion.Bone];
            if (motion.Turn != null)
                bone.Turn = motion.Turn.At(time).X;
            if (motion.Move?.At(time) is { } move)
                bone.Move = new Vector2(move.X, move.Y);
            if (motion.Scale?.At(time) is { } scale)
                bone.Scale = new Vector2(scale.X, scale.Y);
        }
    }
}
