using Casolet.Light;
using Casolet.State;

namespace Casolet.Rooms;

public enum WeatherType { Sunny, Petal, Star, LightRain, HeavyRain, LightSnow, HeavySnow, Leaves }

public enum DayNightType { None, Day, Night }

/// <summary>The kinds of sky. Several values of <see cref="WeatherType"/> share the same sky.</summary>
public enum Sky { Clear, Rain, Snow }

/// <summary>The clouds that are currently shown.</summary>
/// <param name="Strength">Opacity of the clouds, from 0 to 1. Always 0 if the sky is clear.</param>
public readonly record struct Clouds(Sky Sky, float Strength);

/// <summary>The time of day and the weather outside. During the player's first visits to the main page, it is always day.</summary>
public sealed class WeatherSystem : AbstractSystem
{
    /// <summary>Duration of the change between day and night, in seconds.</summary>
    public const double DayNightFadeSeconds = 10;

    const int FirstVisitWithNight = 5;
    const double DaySeconds = 600;
    const float NightStart = .7f, Midnight = .9f;

    // The numbers are weights for the random choice. Rain, snow and leaves are rare.
    static readonly (WeatherType Weather, int Weight)[] mDayWeatherTypes = [(WeatherType.Sunny, 100), .. Both];
    static readonly (WeatherType Weather, int Weight)[] mNightWeatherTypes = [(WeatherType.Star, 100), .. Both];

    readonly AdvanceSecondDateTime mWeatherTime = new();
    bool mInitWeatherTime, isClockStopped;

    static (WeatherType, int)[] Both =>
    [
        (WeatherType.Petal, 100), (WeatherType.LightRain, 10), (WeatherType.HeavyRain, 10),
        (WeatherType.LightSnow, 10), (WeatherType.HeavySnow, 10), (WeatherType.Leaves, 10),
    ];

    /// <summary>The time of day, from 0 for early morning to 1 for the end of the night.</summary>
    public BindableProperty<double> WeatherTime { get; } = new();

    public BindableProperty<DayNightType> DayNight { get; } = new(DayNightType.Day);

    public BindableProperty<WeatherType> Weather { get; } = new();

    /// <summary>The current clouds. They fade in and out when the weather changes.</summary>
    public BindableProperty<Clouds> Clouds { get; } = new();

    /// <summary>Tint of everything outside at night. White by day, and on pages where the lighting darkens the whole scene instead.</summary>
    public BindableProperty<Color> Night { get; } = new(Color.White);

    /// <summary>How dark it is outside, from 0 to 1.</summary>
    public float OutdoorDarkness => Night.Value == Color.White ? Light2DRenderFeature.Instance.Darkness : Light2DRenderFeature.GetDarkness(Night);

    /// <summary>The sky for the current weather. If it changes, <see cref="Clouds"/> changes gradually.</summary>
    public Sky Sky => Weather.Value switch
    {
        WeatherType.LightRain or WeatherType.HeavyRain => Sky.Rain,
        WeatherType.LightSnow or WeatherType.HeavySnow => Sky.Snow,
        _ => Sky.Clear,
    };

    /// <summary>Updates the time of day in the game. Must be called in every frame.</summary>
    public void UpdateWeatherTime()
    {
        if (isClockStopped || this.GetModel<GameModel>().BackMainSceneCount < FirstVisitWithNight)
            return;
        if (!mInitWeatherTime || mWeatherTime.DeltaTime >= DaySeconds)
            mWeatherTime.Reset();
        mInitWeatherTime = true;
        WeatherTime.Value = mWeatherTime.DeltaTime / DaySeconds;
        DayNight.Value = WeatherTime.Value > NightStart ? DayNightType.Night : DayNightType.Day;
    }

    /// <summary>For developers: stops the clock at day or night.</summary>
    public void Keep(DayNightType timeOfDay) =>
        (isClockStopped, DayNight.Value, WeatherTime.Value) = (true, timeOfDay, timeOfDay == DayNightType.Night ? Midnight : 0);

    public void RandomWeather() => Weather.Value = DayNight.Value == DayNightType.Day ? GetDayRandomWeather() : GetNightRandomWeather();

    public WeatherType GetDayRandomWeather() => Pick(mDayWeatherTypes);

    public WeatherType GetNightRandomWeather() => Pick(mNightWeatherTypes);

    static WeatherType Pick((WeatherType Weather, int Weight)[] possible)
    {
        var roll = Random.Shared.Next(possible.Sum(static weather => weather.Weight));
        return possible.First(weather => (roll -= weather.Weight) < 0).Weather;
    }
}
