/*
 * Keeps the particle effect under this object in step with two observed values, the weather and
 * the time of day. A weather change replaces the effect, and a change between day and night can
 * only remove it. The children of this object serve as the record of what is playing.
 */
using Casolet.Rooms;

namespace Casolet.App;

/// <summary>Plays the particle effect of the current weather outside the house, such as rain or petals.</summary>
public sealed class FallingWeather : BaseStagehandBehaviourController
{
    static readonly Dictionary<WeatherType, string> particleDic = new()
    {
        [WeatherType.Sunny] = "Sun",
        [WeatherType.Petal] = "Petal",
        [WeatherType.Star] = "Star",
        [WeatherType.LightRain] = "Rain001",
        [WeatherType.HeavyRain] = "Rain002",
        [WeatherType.LightSnow] = "Snow001",
        [WeatherType.HeavySnow] = "Snow002",
        [WeatherType.Leaves] = "Leaves",
    };

    WeatherSystem Weather => this.GetSystem<WeatherSystem>();

    protected override void Start()
    {
        // The weather comes first, so that the second call can remove what it created: on a sunny
        // night, the sunshine is created and cleared at once.
        Weather.Weather.RegisterAndCallNow(OnWeatherChange).DisposeWith(this);
        Weather.DayNight.RegisterAndCallNow(OnDayNightChange).DisposeWith(this);
    }

    void OnWeatherChange(WeatherType weather)
    {
        Clear();
        // Weather without an entry in the table shows no effect.
        if (particleDic.TryGetValue(weather, out var name))
            ParticleUtil.PlayParticle($"Particles/UI/Main/Gfx_Main_Sky_{name}.blueprint", Object);
    }

    // Removes the sunshine at night, and the stars by day.
    void OnDayNightChange(DayNightType hour)
    {
        if ((hour, Weather.Weather.Value) is (DayNightType.Night, WeatherType.Sunny) or (DayNightType.Day, WeatherType.Star))
            Clear();
    }

    void Clear()
    {
        // Destroying a child can change the list of children, so the loop runs over a copy. All
        // children go, so nothing else may be placed under this object.
        foreach (var effect in Object.Children.ToArray())
            effect.Destroy();
    }
}
