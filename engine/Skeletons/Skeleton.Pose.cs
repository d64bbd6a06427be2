/*
 * Turns the current animation into one matrix per bone, and derives the bounds and outline from
 * them. Pose does the work once until isPosed is cleared: it starts from the rest pose, applies
 * the animation, blends in the pose from before a transition, and lets PoseBone combine each bone
 * with its parent and its swing. Step advances the times and clears isPosed, so bones are only
 * calculated when drawing, bounds or an outline need them.
 */
using System.Numerics;

namespace Casolet.Engine;

// Calculates the positions of the bones from animations, transitions between them, and swinging parts such as hair.
public sealed partial class Skeleton
{
    readonly SwayingPart[] swayingParts;
    /// <summary>
    /// For each bone, the index of its swaying part plus 1, or 0 if it doesn't sway.
    /// </summary>
    readonly int[] swayOfBone;
    readonly BonePose[] poses;
    /// <summary>
    /// A copy of the poses at the start of the transition, from which Pose blends.
    /// </summary>
    readonly BonePose[] transitionStartPoses;
    readonly Matrix3x2[] bones;
    /// <summary>
    /// Seconds since the transition began. The maximum value means that there is none.
    /// </summary>
    float transitionTime = float.MaxValue;
    float timeSincePose;
    bool isPosed;
    /// <summary>
    /// Set by Pose and cleared by Appear. Without a pose that was seen, a new animation starts
    /// without a transition.
    /// </summary>
    bool wasSeen;
    Rect bounds;

    /// <summary>Matrices that move the bones from their rest pose to the current pose.</summary>
    internal ReadOnlySpan<Matrix3x2> BoneMatrices => bones;

    /// <summary>
    /// Stays true while the animation advances, so the bounds can be those of an earlier pose. The
    /// margin in Bounds allows for that.
    /// </summary>
    internal bool AreBoundsValid { get; set; }

    internal bool IsInTransition => transitionTime < Data.TransitionDuration;

    internal bool IsInFirstHalfOfTransition => transitionTime < Data.TransitionDuration / 2;

    /// <summary>Returns the area that the skeleton covers, with a margin for its movements. Used to find out whether a camera sees it.</summary>
    internal Rect Bounds(in Matrix3x2 place)
    {
        if (!AreBoundsValid)
        {
            Pose(place);
            // Pose returns early if the bones are up to date, and then doesn't update the bounds
            // itself.
            UpdateBounds();
        }
        // Adds a quarter of the size on each side: 0 to 100 becomes -25 to 125.
        return new Rect(bounds.X - bounds.Width / 4, bounds.Y - bounds.Height / 4, bounds.Width * 1.5f, bounds.Height * 1.5f);
    }

    /// <summary>Returns the convex hull of all visible attachments, counter-clockwise.</summary>
    internal Vector2[] Outline(in Matrix3x2 place)
    {
        Pose(place);
        var points = new List<Vector2>();
        foreach (var slot in slots)
            if (IsShown(slot))
                AddCorners(slot, points);
        return GetConvexHull(points);
    }

    /// <summary>Shows the skeleton in its current pose immediately, without a transition.</summary>
    internal void Appear()
    {
        wasSeen = false;
        transitionTime = float.MaxValue;
        foreach (var sway in swayingParts)
            sway.Reset();
    }

    internal void BeginAnimationTransition()
    {
        isPosed = AreBoundsValid = false;
        if (!wasSeen)
            return;
        // These can be blended poses themselves, so a transition that is interrupted continues
        // from where it was, without a jump.
        poses.CopyTo(transitionStartPoses, 0);
        transitionTime = 0;
    }

    internal void Pose(in Matrix3x2 place)
    {
        if (isPosed)
            return;
        isPosed = wasSeen = true;
        // Undoes the changes of ApplySlotOrder. Otherwise a slot would stay moved when its
        // keyframe no longer applies.
        if (isReordered)
        {
            for (var i = 0; i < slots.Length; i++)
                order[i] = i;
            isReordered = false;
        }
        // Animations only write the values they have curves for, so everything else must return to
        // rest first.
        Array.Fill(poses, BonePose.Rest);
        Animations.Pose(poses);
        if (IsInTransition)
            for (var i = 0; i < poses.Length; i++)
                poses[i] = BonePose.Lerp(transitionStartPoses[i], poses[i], transitionTime / Data.TransitionDuration);
        foreach (var sway in swayingParts)
            sway.Begin(place);
        // Parents come before their children, so a parent's matrix is complete, including its
        // swing, when a child uses it.
        for (var i = 0; i < bones.Length; i++)
            PoseBone(i);
        foreach (var sway in swayingParts)
            sway.End();
        timeSincePose = 0;
        UpdateBounds();
    }

    // Calculates the matrix that moves a bone from its rest pose to its current pose.
    void PoseBone(int index)
    {
        var bone = Data.Bones[index];
        ref var pose = ref poses[index];
        var (sin, cos) = MathF.SinCos(pose.Turn * (MathF.PI / 180));
        var own = new Matrix3x2(pose.Scale.X * cos, pose.Scale.X * sin, -pose.Scale.Y * sin, pose.Scale.Y * cos, 0, 0);
        // Keeps the joint in place while the bone turns, apart from its move. With the joint at
        // (10, 0) and a turn of 90 degrees, the matrix alone moves it to (0, 10), so the
        // translation is (10, -10).
        own.Translation = bone.At + pose.Move - Vector2.Transform(bone.At, own);
        bones[index] = bone.Parent < 0 ? own : own * bones[bone.Parent];
        if (swayOfBone[index] == 0)
            return;
        var sway = swayingParts[swayOfBone[index] - 1];
        var joint = Vector2.Transform(bone.At, bones[index]);
        // Follow gets the joint and tip as animated, and returns radians. The time is capped at
        // 0.1 seconds, however long ago the last pose was.
        var turn = sway.Follow(sway.Bones.IndexOf(index), joint, Vector2.Transform(bone.Tip, bones[index]), Math.Min(timeSincePose, 0.1f));
        // Turns around the joint, which therefore stays where it is.
        bones[index] *= Matrix3x2.CreateRotation(turn, joint);
    }

    void UpdateBounds()
    {
        AreBoundsValid = true;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var slot in slots)
        {
            if (slot.Attachment is not { } shown)
                continue;
            var (middle, reach) = (shown.TrimmedArea.Center, shown.TrimmedArea.Size / 2);
            var matrix = shown.Place * bones[slot.Data.Bone];
            var at = Vector2.Transform(middle, matrix);
            // Half the size of the upright box around the turned area. A reach of (20, 10) turned
            // by 90 degrees gives (10, 20).
            var half = new Vector2(
                Math.Abs(matrix.M11) * reach.X + Math.Abs(matrix.M21) * reach.Y,
                Math.Abs(matrix.M12) * reach.X + Math.Abs(matrix.M22) * reach.Y);
            (min, max) = (Vector2.Min(min, at - half), Vector2.Max(max, at + half));
        }
        // Without any attachment, min and max keep their initial values, and the bounds are empty.
        bounds = min.X > max.X ? default : Rect.FromCorners(min, max);
    }

    /// <summary>
    /// The attachment must not be null; Outline checks this with IsShown.
    /// </summary>
    void AddCorners(Slot slot, List<Vector2> into)
    {
        var area = slot.Attachment!.TrimmedArea;
        var matrix = slot.Attachment.Place * bones[slot.Data.Bone];
        foreach (var corner in (ReadOnlySpan<Vector2>)[area.Min, new(area.X, area.Top), area.Max, new(area.Right, area.Y)])
            into.Add(Vector2.Transform(corner, matrix));
    }

    // Monotone chain algorithm: first the lower side from left to right, then the upper side back.
    static Vector2[] GetConvexHull(List<Vector2> points)
    {
        points.Sort(static (a, b) => a.X != b.X ? a.X.CompareTo(b.X) : a.Y.CompareTo(b.Y));
        var hull = new List<Vector2>();
        for (var side = 0; side < 2; side++, points.Reverse())
        {
            var first = hull.Count;
            foreach (var point in points)
            {
                // Drops points that don't make a left turn, including those on a straight line.
                // Counting from first protects the lower side during the second pass.
                while (hull.Count >= first + 2 && Cross(hull[^1] - hull[^2], point - hull[^2]) <= 0)
                    hull.RemoveAt(hull.Count - 1);
                hull.Add(point);
            }
            // The last point of each side is also the first of the other.
            if (hull.Count > first)
                hull.RemoveAt(hull.Count - 1);
        }
        return [.. hull];

        static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    }
}
