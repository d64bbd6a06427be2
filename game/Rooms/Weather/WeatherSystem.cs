using Casolet.Engine;
using Casolet.Light;
using Casolet.State;

namespace Casolet.Rooms;

public enum WeatherType { Sunny, Petal, Star, LightRain, HeavyRain, LightSnow, HeavySnow, Leaves }

public enum DayNightType { None, Day, Night }

/// <summary>What weather looks like from afar.</summary>
public enum Sky { Clear, Rain, Snow }

/// <summary>The sky as it is seen now.</summary>
/// <param name="Strength">How much of it has gathered, from 0 to 1. None of a clear sky.</param>
public readonly record struct Clouds(Sky Sky, float Strength);

/// <summary>The hour and the weather outside. New players always have a sunny day.</summary>
public sealed class WeatherSystem : AbstractSystem
{
    /// <summary>Seconds in which night falls, and ends.</summary>
    public const double Nightfall = 10;

    const int FirstEvening = 5;
    const double DaySeconds = 600;
    const float Evening = .7f, Midnight = .9f;

    // The first one of each is twice as likely as all kinds of rain, snow and leaves together, and so are petals.
    static readonly (WeatherType Weather, int Weight)[] mDayWeatherTypes = [(WeatherType.Sunny, 100), .. Both];
    static readonly (WeatherType Weather, int Weight)[] mNightWeatherTypes = [(WeatherType.Star, 100), .. Both];

    readonly AdvanceSecondDateTime mWeatherTime = new();
    bool mInitWeatherTime, isKept;

    static (WeatherType, int)[] Both =>
    [
        (WeatherType.Petal, 100), (WeatherType.LightRain, 10), (WeatherType.HeavyRain, 10),
        (WeatherType.LightSnow, 10), (WeatherType.HeavySnow, 10), (WeatherType.Leaves, 10),
    ];

    /// <summary>From 0, early in the morning, up to 1.</summary>
    public BindableProperty<double> WeatherTime { get; } = new();

    public BindableProperty<DayNightType> DayNight { get; } = new(DayNightType.Day);

    public BindableProperty<WeatherType> Weather { get; } = new();

    /// <summary>What gathers over the house: all that lies outside looks like it, and so does what one sees through windows.</summary>
    public BindableProperty<Clouds> Clouds { get; } = new();

    /// <summary>What the colors of all that lies outside are multiplied by, where rooms keep the light of day at night.</summary>
    public BindableProperty<Color> Night { get; } = new(Color.White);

    /// <summary>How dark it is outside, from 0 to 1.</summary>
    public float Dusk => Night.Value == Color.White ? Light2DRenderFeature.Instance.Dusk : Light2DRenderFeature.DuskIn(Night);

    /// <summary>The sky that belongs to the weather. The clouds follow it.</summary>
    public Sky Sky => Weather.Value switch
    {
        WeatherType.LightRain or WeatherType.HeavyRain => Sky.Rain,
        WeatherType.LightSnow or WeatherType.HeavySnow => Sky.Snow,
        _ => Sky.Clear,
    };

    /// <summary>One frame of any page but the first.</summary>
    public void UpdateWeatherTime()
    {
        if (isKept || this.GetModel<GameModel>().BackMainSceneCount < FirstEvening)
            return;
        if (!mInitWeatherTime || mWeatherTime.DeltaTime >= DaySeconds)
            mWeatherTime.Reset();
        mInitWeatherTime = true;
        WeatherTime.Value = mWeatherTime.DeltaTime / DaySeconds;
        DayNight.Value = WeatherTime.Value > Evening ? DayNightType.Night : DayNightType.Day;
    }

    /// <summary>For developers: from now on it is always this hour.</summary>
    public void Keep(DayNightType hour) => (isKept, DayNight.Value, WeatherTime.Value) = (true, hour, hour == DayNightType.Night ? Midnight : 0);

    public void RandomWeather() => Weather.Value = DayNight.Value == DayNightType.Day ? GetDayRandomWeather() : GetNightRandomWeather();

    public WeatherType GetDayRandomWeather() => Pick(mDayWeatherTypes);

    public WeatherType GetNightRandomWeather() => Pick(mNightWeatherTypes);

    static WeatherType Pick((WeatherType Weather, int Weight)[] possible)
    {
        var roll = Random.Shared.Next(possible.Sum(static weather => weather.Weight));
        return possible.First(weather => (roll -= weather.Weight) < 0).Weather;
    }
}
