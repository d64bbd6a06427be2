/*
 * Lets tests trigger timeouts without waiting. Advance moves the clock, picks the timers that are
 * due and rings them, while Change sets a due time relative to the current one. The list of timers
 * is also the lock that guards the clock and the due times, since requests may use them from other
 * threads.
 */
namespace Casolet.Engine.Tests.Web;

/// <summary>A clock for timeouts that only moves when a test advances it.</summary>
sealed class ManualTime : TimeProvider
{
    readonly List<ManualTimer> timers = [];
    TimeSpan now;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new ManualTimer(this, () => callback(state));
        timer.Change(dueTime, period);
        lock (timers)
            timers.Add(timer);
        return timer;
    }

    public void Advance(double seconds)
    {
        List<ManualTimer> due;
        lock (timers)
        {
            now += TimeSpan.FromSeconds(seconds);
            due = timers.FindAll(timer => timer.Due <= now);
            // Clearing the due time makes a timer ring once until Change sets it again; its period
            // has no effect.
            due.ForEach(static timer => timer.Due = null);
        }
        // Callbacks run outside the lock, so they can wait for other threads that create or change
        // timers.
        due.ForEach(static timer => timer.Ring());
    }

    sealed class ManualTimer(ManualTime time, Action ring) : ITimer
    {
        public TimeSpan? Due { get; set; }

        public void Ring() => ring();

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (time.timers)
                Due = dueTime == Timeout.InfiniteTimeSpan ? null : time.now + dueTime;
            return true;
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
