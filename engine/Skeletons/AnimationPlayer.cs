namespace Casolet.Engine;

/// <summary>An animation that a skeleton plays or has queued.</summary>
public sealed class AnimationPlayback(SkeletonAnimation animation, bool loops)
{
    public SkeletonAnimation Animation => animation;
    public bool Loops => loops;

    /// <summary>Current position in the animation, in seconds.</summary>
    public float Time { get; set; }

    /// <summary>Raised at the end of each loop.</summary>
    public event Action<AnimationPlayback>? Completed;

    internal float ShownTime => Math.Min(Time, Animation.Duration);
    internal bool HasEnded { get; set; }

    /// <summary>Whether the pose stays the same until the next keyframe: the animation only replaces images, and the current ones are shown.</summary>
    internal bool IsResting
    {
        get
        {
            for (var i = 0; i < Shown.Length; i++)
                if (animation.Slots[i] is not { Color: null, Over: null, Show: { } show } || show.FindKeyframeIndex(ShownTime) != Shown[i])
                    return false;
            return animation.Bones.Length == 0;
        }
    }

    /// <summary>
    /// For each animated slot, the index of the keyframe whose image (attachment) was set last. Each image is set only once, so that other code can
    /// replace it until the next keyframe.
    /// </summary>
    internal int[] Shown { get; } = [.. Enumerable.Repeat(-1, animation.Slots.Length)];

    internal void RaiseCompleted() => AnimationPlayer.Tell(Completed, this);
}

/// <summary>Plays a skeleton's animations one after another.</summary>
public sealed class AnimationPlayer(Skeleton skeleton)
{
    readonly Queue<AnimationPlayback> next = new();

    // The previous animation. Its drawing order is used in the first half of a transition, because the pose is still similar.
    AnimationPlayback? previous;

    public AnimationPlayback? Current { get; private set; }

    /// <summary>Playback speed. 0 pauses all animations.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>Raised at the end of each loop of any animation. Handlers can start other animations.</summary>
    public event Action<AnimationPlayback>? Completed;

    /// <summary>Raised for the named events in an animation, such as a footstep.</summary>
    public event Action<string>? EventReached;

    /// <summary>Starts an animation immediately and clears the queue. An unknown animation is treated as an empty one.</summary>
    public AnimationPlayback Play(string name, bool loops = false)
    {
        next.Clear();
        var playback = Make(name, loops);
        Begin(playback);
        return playback;
    }

    /// <summary>Starts an animation after the last one in the queue. If the last one loops, it finishes its current loop first.</summary>
    public AnimationPlayback Queue(string name, bool loops = false)
    {
        var playback = Make(name, loops);
        if (Current == null)
            Begin(playback);
        else
            next.Enqueue(playback);
        return playback;
    }

    /// <summary>Stops all animations. The skeleton returns to its rest pose.</summary>
    public void Clear()
    {
        next.Clear();
        Begin(null);
    }

    /// <summary>Whether animations are currently changing the pose.</summary>
    internal bool IsMoving => TimeScale > 0 && Current is { HasEnded: false };

    internal void Pose(Span<BonePose> bones)
    {
        if (!skeleton.IsInFirstHalfOfTransition)
            previous = null;
        if (Current is { } playback)
        {
            playback.Animation.Pose(playback.ShownTime, bones);
            skeleton.ApplySlotChanges(playback);
        }
        if ((previous ?? Current) is { } ordering)
            skeleton.ApplySlotOrder(ordering);
    }

    /// <summary>Reverts all changes that the current animation has made to the skeleton's slots.</summary>
    internal void ResetSlots()
    {
        if (Current is not { } playback)
            return;
        skeleton.ResetSlots(playback);
        Array.Fill(playback.Shown, -1);
    }

    internal static void Tell<T>(Action<T>? handlers, T argument)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            ExceptionGuard.Call(handler, argument);
    }

    internal void Advance(float seconds)
    {
        var left = seconds * TimeScale;
        if (left <= 0)
            return;
        while (Current is { } playback)
        {
            var end = playback.Animation.Duration;
            var before = playback.Time;
            playback.Time = before + left;
            RaiseEvents(playback, before, Math.Min(playback.Time, end));
            if (Current != playback || playback.Time < end)
                return;
            left = playback.Time - end;
            playback.Time = end;
            if (!playback.HasEnded)
            {
                playback.HasEnded = !playback.Loops || end <= 0;
                playback.RaiseCompleted();
                Tell(Completed, playback);
                if (Current != playback)
                    return;
            }
            if (next.TryDequeue(out var following))
                Begin(following);
            else if (playback.HasEnded)
                return;
            else
                playback.Time = 0;
        }
    }

    void RaiseEvents(AnimationPlayback playback, float from, float to)
    {
        if (playback.HasEnded)
            return;
        foreach (var (time, name) in playback.Animation.Events)
            if (time >= from && (time < to || time == to && to == playback.Animation.Duration))
                Tell(EventReached, name);
    }

    void Begin(AnimationPlayback? playback)
    {
        if (Current is { } last)
            skeleton.ResetSlots(last);
        (previous, Current) = (Current, playback);
        skeleton.BeginAnimationTransition();
    }

    AnimationPlayback Make(string name, bool loops)
    {
        var animation = skeleton.Data.FindAnimation(name);
        if (animation == null)
            Log.Warning($"The skeleton \"{skeleton.Data.Name}\" has no animation \"{name}\"");
        return new AnimationPlayback(animation ?? new SkeletonAnimation(name, 0), loops);
    }
}
