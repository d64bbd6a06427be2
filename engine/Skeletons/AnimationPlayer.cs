namespace Casolet.Engine;

/// <summary>An animation that a skeleton plays or has queued.</summary>
public sealed class AnimationPlayback
{
    internal AnimationPlayback(SkeletonAnimation animation, bool loops, float delay)
    {
        Animation = animation;
        Loops = loops;
        Delay = delay;
        Shown = new int[animation.Slots.Length];
        Array.Fill(Shown, -1);
    }

    public SkeletonAnimation Animation { get; }
    public bool Loops { get; }

    /// <summary>Current position in the animation, in seconds.</summary>
    public float Time { get; internal set; }

    /// <summary>Raised at the end of each loop.</summary>
    public event Action<AnimationPlayback>? Completed;

    internal float ShownTime => Math.Min(Time, Animation.Duration);
    internal float Delay { get; }
    internal bool HasEnded { get; set; }

    /// <summary>
    /// For each animated slot, the index of the keyframe whose image (attachment) was set last. Each image is set only once, so that other code can
    /// replace it until the next keyframe.
    /// </summary>
    internal int[] Shown { get; }

    internal void RaiseCompleted() => AnimationPlayer.Tell(Completed, this);
}

/// <summary>Plays a skeleton's animations on several tracks. Higher tracks override lower ones where both animate the same bone or slot.</summary>
public sealed class AnimationPlayer
{
    readonly Skeleton skeleton;
    readonly List<Track> tracks = [];

    sealed class Track
    {
        public AnimationPlayback? Current;

        /// <summary>The previous animation. Its drawing order is used in the first half of a transition, because the pose is still similar.</summary>
        public AnimationPlayback? Previous;

        public readonly Queue<AnimationPlayback> Next = new();
    }

    internal AnimationPlayer(Skeleton skeleton) => this.skeleton = skeleton;

    /// <summary>Playback speed. 0 pauses all animations.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>Raised at the end of each loop of any animation. Handlers can start other animations.</summary>
    public event Action<AnimationPlayback>? Completed;

    /// <summary>Raised for the named events in an animation, such as a footstep.</summary>
    public event Action<AnimationPlayback, string>? EventReached;

    /// <summary>Starts an animation immediately and clears the queue of its track. An unknown animation is treated as an empty one.</summary>
    public AnimationPlayback Play(string name, bool loops = false, int track = 0)
    {
        var own = GetOrAddTrack(track);
        own.Next.Clear();
        var playback = Make(name, loops, 0);
        Begin(own, playback);
        return playback;
    }

    /// <summary>
    /// Starts an animation after the last one in the queue of its track. If the last one loops, it finishes its current loop first.
    /// </summary>
    /// <param name="delay">Seconds to wait between the two animations.</param>
    public AnimationPlayback Queue(string name, bool loops = false, float delay = 0, int track = 0)
    {
        var own = GetOrAddTrack(track);
        var playback = Make(name, loops, delay);
        if (own.Current == null)
            Begin(own, playback);
        else
            own.Next.Enqueue(playback);
        return playback;
    }

    public AnimationPlayback? Current(int track = 0) => track >= 0 && track < tracks.Count ? tracks[track].Current : null;

    /// <summary>Stops all animations. The skeleton returns to its rest pose.</summary>
    public void Clear()
    {
        foreach (var track in tracks)
        {
            track.Next.Clear();
            Begin(track, null);
        }
    }

    /// <summary>Whether animations are currently changing the pose.</summary>
    internal bool IsMoving => TimeScale > 0 && tracks.Exists(static track => track.Current is { HasEnded: false });

    internal void Pose(Span<BonePose> bones)
    {
        foreach (var track in tracks)
        {
            if (!skeleton.IsInFirstHalfOfTransition)
                track.Previous = null;
            if (track.Current is { } playback)
            {
                playback.Animation.Pose(playback.ShownTime, bones);
                skeleton.ApplySlotChanges(playback);
            }
            if ((track.Previous ?? track.Current) is { } ordering)
                skeleton.ApplySlotOrder(ordering);
        }
    }

    /// <summary>Reverts all changes that the current animations have made to the skeleton's slots.</summary>
    internal void ResetSlots()
    {
        foreach (var track in tracks)
            if (track.Current is { } playback)
            {
                skeleton.ResetSlots(playback);
                Array.Fill(playback.Shown, -1);
            }
    }

    internal void Advance(float seconds)
    {
        seconds *= TimeScale;
        if (seconds <= 0)
            return;
        for (var i = 0; i < tracks.Count; i++)
            Advance(tracks[i], seconds);
    }

    internal static void Tell(Action<AnimationPlayback>? handlers, AnimationPlayback playback)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            try
            {
                handler(playback);
            }
            catch (Exception problem)
            {
                Log.UnexpectedError($"{handler.Method.DeclaringType?.Name}.{handler.Method.Name}, at the end of {playback.Animation.Name}", problem);
            }
    }

    void Advance(Track track, float left)
    {
        while (track.Current is { } playback)
        {
            var end = playback.Animation.Duration;
            var before = playback.Time;
            playback.Time = before + left;
            RaiseEvents(playback, before, Math.Min(playback.Time, end));
            if (track.Current != playback || playback.Time < end)
                return;
            left = playback.Time - end;
            playback.Time = end;
            if (!playback.HasEnded)
            {
                playback.HasEnded = !playback.Loops || end <= 0;
                playback.RaiseCompleted();
                Tell(Completed, playback);
                if (track.Current != playback)
                    return;
            }
            if (track.Next.TryPeek(out var next))
            {
                // Keep the last pose until the delay of the next animation is over.
                if (left < next.Delay)
                {
                    playback.HasEnded = true;
                    playback.Time = end + left;
                    return;
                }
                left -= next.Delay;
                Begin(track, track.Next.Dequeue());
            }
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
                foreach (var handler in Delegate.EnumerateInvocationList(EventReached))
                    try
                    {
                        handler(playback, name);
                    }
                    catch (Exception problem)
                    {
                        Log.UnexpectedError($"{handler.Method.DeclaringType?.Name}.{handler.Method.Name}, handling the event {name}", problem);
                    }
    }

    void Begin(Track track, AnimationPlayback? playback)
    {
        if (track.Current is { } last)
            skeleton.ResetSlots(last);
        (track.Previous, track.Current) = (track.Current, playback);
        skeleton.BeginAnimationTransition();
    }

    AnimationPlayback Make(string name, bool loops, float delay)
    {
        var animation = skeleton.Data.FindAnimation(name);
        if (animation == null)
            Log.Warning($"The skeleton \"{skeleton.Data.Name}\" has no animation \"{name}\"");
        return new AnimationPlayback(animation ?? new SkeletonAnimation(name, 0), loops, delay);
    }

    Track GetOrAddTrack(int index)
    {
        while (tracks.Count <= index)
            tracks.Add(new Track());
        return tracks[index];
    }
}
