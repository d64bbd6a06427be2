/*
 * Runs two fades when the time of day changes, one for the global light and one for the opacity of
 * the stars. A weather change only affects the stars. Each fade has a name, by which a running one
 * is stopped before the next starts from the value reached so far. Begin must be called once to
 * set the starting state and register both handlers.
 */
using Casolet.Light;
using Casolet.Rooms;

namespace Casolet.App;

/// <summary>Fades the light on the main page between day and night, and shows the stars on clear nights.</summary>
public sealed class HomeSky : BaseStagehandBehaviourController
{
    public SpriteRenderer stars = null!;

    public Color mNightColor32 = Color.White;

    /// <summary>
    /// Null until the first clear night, when the sprite is loaded and the light is created.
    /// </summary>
    Light2D? starlight;

    WeatherSystem Weather => this.GetSystem<WeatherSystem>();

    public void Begin()
    {
        stars.Color = Color.White.WithAlpha(0);
        Weather.DayNight.RegisterAndCallNow(OnDayNightChange).DisposeWith(this);
        // The new weather value is ignored, because ShowStars reads the sky from the weather
        // system itself.
        Weather.Weather.RegisterAndCallNow(_ => ShowStars(Weather.DayNight)).DisposeWith(this);
    }

    void OnDayNightChange(DayNightType hour)
    {
        const string id = "LightColorTransition";
        var light = Light2DRenderFeature.Instance;
        var coming = hour == DayNightType.Night ? mNightColor32 : Color.White;
        // Without this, two fades would write the same color if the time of day changed again
        // during a fade.
        Motions.Kill(id);
        Tween.To(() => light.globalLightColor, color => light.globalLightColor = color, coming, WeatherSystem.DayNightFadeSeconds).Named(id);
        ShowStars(hour);
    }

    void ShowStars(DayNightType hour)
    {
        var areOut = hour == DayNightType.Night && Weather.Sky == Sky.Clear;
        if (areOut && starlight == null)
        {
            stars.Sprite = ResourceUtil.LoadAsset<Sprite>("Atlas/Casolet/Stars.dyn#stars");
            starlight = stars.Object.Add<Light2D>();
            // At night, everything without its own light is darkened. This light keeps the stars bright.
            starlight.BindModel(new()
            {
                lightType = LightType.Sprite,
                sprite = stars.Sprite,
                size = 1,
                color = Color.White,
                globalEffect = 1,
                meshMode = new() { shader = MeshModeShader.Alpha, alpha = 1 },
            });
        }
        // The light switches at once, while the opacity fades. Before the first clear night there
        // is no light to switch.
        starlight?.IsEnabled = areOut;
        Motions.Kill(nameof(stars));
        Tween.To(() => stars.Color.A, strength => stars.Color = stars.Color.WithAlpha(strength), areOut ? 1 : 0, WeatherSystem.DayNightFadeSeconds)
            .Of(stars.Object).Named(nameof(stars));
    }
}
