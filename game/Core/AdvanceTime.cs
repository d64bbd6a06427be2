namespace Casolet.Core;

/// <summary>Seconds that somebody adds up.</summary>
public sealed class AdvanceTime
{
    public float Time { get; private set; }

    public void AddSeconds(float seconds) => Time += seconds;

    public void Reset() => Time = 0;
}

/// <summary>The server's second at which it was made or last reset.</summary>
public sealed class AdvanceDateTime
{
    int mStartTime = TimeUtil.GetTimeStamp();

    public void Reset() => mStartTime = TimeUtil.GetTimeStamp();
}

/// <summary>Measures from now on. When the clock is put back, it begins anew.</summary>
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
