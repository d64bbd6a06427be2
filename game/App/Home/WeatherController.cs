using Casolet.Light;
using Casolet.Rooms;

namespace Casolet.App;

/// <summary>A small weather display among the buttons of the main page: a sky that scrolls with the time of day, and rain or snow.</summary>
public sealed class WeatherController : BaseStagehandBehaviourController
{
    const float SkyScrollDistance = 360;

    static readonly Color night = Color.Parse("#6B78C0");

    public StageObject? mWeatherImage;

    public Image rain = null!, snow = null!;

    WeatherSystem Weather => this.GetSystem<WeatherSystem>();

    protected override void Start()
    {
        Weather.WeatherTime.RegisterAndCallNow(Show).DisposeWith(this);
        Weather.Clouds.RegisterAndCallNow(Show).DisposeWith(this);
    }

    void Show(double time)
    {
        // Round to tenths of a pixel, so that the sky isn't redrawn in every frame.
        var x = MathF.Round((float)(-SkyScrollDistance * time), 1);
        mWeatherImage?.LocalPosition = new(x > -SkyScrollDistance ? x : 0, 0, 0);
        Show(Weather.Clouds);
    }

    void Show(Clouds clouds)
    {
        var light = Color.Lerp(Color.White, night, Light2DRenderFeature.Instance.Darkness);
        rain.Color = light.WithAlpha(clouds.Sky == Sky.Rain ? clouds.Strength : 0);
        snow.Color = light.WithAlpha(clouds.Sky == Sky.Snow ? clouds.Strength : 0);
    }
}
