using System.Collections;
using Casolet.Engine;
using Casolet.Light;
using Casolet.Rooms;

namespace Casolet.App;

/// <summary>The window among home's buttons: the sky moves past it, from one morning to the next, with rain or snow before it.</summary>
public sealed class WeatherController : BaseStagehandBehaviourController
{
    const float Way = 360;

    static readonly Color night = Color.Parse("#6B78C0");

    public StageObject? mWeatherImage;

    public Image rain = null!, snow = null!;

    WeatherSystem Weather => this.GetSystem<WeatherSystem>();

    protected override IEnumerator? Start()
    {
        Weather.WeatherTime.RegisterWithInitValue(Show).EndWith(this);
        Weather.Clouds.RegisterWithInitValue(Show).EndWith(this);
        return null;
    }

    void Show(double time)
    {
        // By tenths of a pixel: a sky that stands still needn't be drawn again.
        var x = MathF.Round((float)(-Way * time), 1);
        if (mWeatherImage.Exists())
            mWeatherImage.LocalPosition = new(x > -Way ? x : 0, 0, 0);
        Show(Weather.Clouds);
    }

    void Show(Clouds clouds)
    {
        var light = Color.Lerp(Color.White, night, Light2DRenderFeature.Instance.Dusk);
        rain.Color = light.WithAlpha(clouds.Sky == Sky.Rain ? clouds.Strength : 0);
        snow.Color = light.WithAlpha(clouds.Sky == Sky.Snow ? clouds.Strength : 0);
    }
}
