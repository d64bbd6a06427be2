namespace Casolet.Light;

/// <summary>Makes a lamp flicker like a candle. All lamps that share its <see cref="Light2DModel"/> flicker, too.</summary>
public sealed class LightFlicker : UpdatableComponent
{
    public float flickersPerSecond = 15;
    public float flickerRangeMin = -.1f;
    public float flickerRangeMax = .1f;

    readonly TimerHelper timer = TimerHelper.Create();
    Light2DModel? model;
    float alpha;

    protected override void Start()
    {
        model = Get<Light2D>()?.model;
        alpha = model?.color.A ?? 0;
        timer.Reset();
    }

    protected override void Update()
    {
        if (!model.Exists() || timer.GetMillisecs() <= 1000 / flickersPerSecond)
            return;
        model.color = model.color.WithAlpha(alpha + flickerRangeMin + EffectRandom.Shared.NextSingle() * (flickerRangeMax - flickerRangeMin));
        timer.Reset();
    }
}

/// <summary>A stopwatch that continues while the game is paused.</summary>
public sealed class TimerHelper
{
    double mark = Clock.UnscaledTime;

    public static TimerHelper Create() => new();

    public void Reset() => mark = Clock.UnscaledTime;

    public double GetMillisecs() => (Clock.UnscaledTime - mark) * 1000;
}

/// <summary>Destroys its object after two seconds.</summary>
public sealed class DestroyTimer : UpdatableComponent
{
    const int Life = 2000;

    TimerHelper? timer;

    protected override void Start() => timer = TimerHelper.Create();

    protected override void Update()
    {
        if (timer?.GetMillisecs() > Life)
            Object.Destroy();
    }
}
