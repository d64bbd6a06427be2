using Casolet.Characters;
using Casolet.Engine;

namespace Casolet.App;

/// <summary>The window among home's buttons: the sky moves past it, from one morning to the next.</summary>
public sealed class WeatherController : BaseStagehandBehaviourController
{
    const float Way = 360;

    public StageObject? mWeatherImage;

    protected override System.Collections.IEnumerator? Start()
    {
        this.GetSystem<WeatherSystem>().WeatherTime.RegisterWithInitValue(Show).EndWith(this);
        return null;
    }

    void Show(double time)
    {
        // By tenths of a pixel: a sky that stands still needn't be drawn again.
        var x = MathF.Round((float)(-Way * time), 1);
        if (mWeatherImage.Exists())
            mWeatherImage.LocalPosition = new(x > -Way ? x : 0, 0, 0);
    }
}
