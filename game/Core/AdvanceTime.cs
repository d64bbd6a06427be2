namespace Casolet.Core;

/// <summary>A stopwatch that only advances when the caller adds time.</summary>
public sealed class AdvanceTime
{
    public float Time { get; private set; }

    public void AddSeconds(float seconds) => Time += seconds;

    public void Reset() => Time = 0;
}

/// <summary>Stores a start time, in Unix seconds.</summary>
public sealed class AdvanceDateTime
{
    int mStartTime = TimeUtil.GetTimeStamp();

    public void Reset() => mStartTime = TimeUtil.GetTimeStamp();
}

/// <summary>Measures the seconds since it was created or last reset. Restarts if the clock is set back.</summary>
public sealed class AdvanceSecondDateTime
{
    double mStartTime = Now;

    static double Now => TimeUtil.GetTimeStampMilliseconds() / 1000;

    public double DeltaTime
    {
        get
        {
            var now = Now;
            if (now < mStartTime)
                mStartTime = now;
            return now - mStartTime;
        }
    }

    public void Reset() => mStartTime = Now;
}
