using Casolet.Characters;
using Casolet.Engine;
using Casolet.Light;

namespace Casolet.App;

/// <summary>Day and night over the house, and the weather round it.</summary>
public sealed class HomeSky : BaseStagehandBehaviourController
{
    const double Dusk = 10;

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

    /// <summary>What the weather's effect is put below.</summary>
    public StageObject Particles = null!;

    public Color mNightColor32 = Color.White;

    WeatherSystem Weather => this.GetSystem<WeatherSystem>();

    public void Begin()
    {
        Weather.DayNight.RegisterWithInitValue(OnDayNightChange).EndWith(this);
        Weather.Weather.RegisterWithInitValue(OnWeatherChange).EndWith(this);
    }

    void OnWeatherChange(WeatherType weather)
    {
        Clear();
        ParticleUtil.PlayParticle($"Particles/UI/Main/Gfx_Main_Sky_{particleDic[weather]}.blueprint", Particles);
    }

    void OnDayNightChange(DayNightType hour)
    {
        const string id = "LightColorTransition";
        var light = Light2DRenderFeature.Instance;
        Motions.Kill(id);
        Tween.To(() => light.globalLightColor, color => light.globalLightColor = color, hour == DayNightType.Night ? mNightColor32 : Color.White, Dusk).Named(id);
        // The sun doesn't shine at night, nor do stars by day.
        if ((hour, Weather.Weather.Value) is (DayNightType.Night, WeatherType.Sunny) or (DayNightType.Day, WeatherType.Star))
            Clear();
    }

    void Clear()
    {
        foreach (var effect in Particles.Children.ToArray())
            effect.Destroy();
    }
}
