namespace Casolet.Rooms;

/// <summary>
/// Shows the weather and the time of day around the house. In rain and in snow, another image of the garden fades in over the sunny one.
/// </summary>
public sealed class GardenWeather : BaseStagehandBehaviourController
{
    const double CloudFadeSeconds = 1.2;

    public SpriteRenderer garden = null!, cloudyGarden = null!;

    /// <summary>Tint of the garden at night. White on pages where the lighting already darkens the whole scene.</summary>
    public Color night = Color.White;

    Routine? change;
    Motion? cloudMotion;
    Sky? coming;

    WeatherSystem Weather => this.GetSystem<WeatherSystem>();

    protected override void Start()
    {
        Weather.Night.Value = GetLightColor(Weather.DayNight);
        Weather.DayNight.Register(Follow).DisposeWith(this);
        Weather.Night.RegisterAndCallNow(_ => Show(Weather.Clouds)).DisposeWith(this);
        Weather.Clouds.Register(Show).DisposeWith(this);
        Weather.Weather.RegisterAndCallNow(_ => Change(Weather.Sky)).DisposeWith(this);
    }

    void Follow(DayNightType timeOfDay) =>
        Tween.To(() => Weather.Night.Value, light => Weather.Night.Value = light, GetLightColor(timeOfDay), WeatherSystem.DayNightFadeSeconds)
            .Of(Object);

    Color GetLightColor(DayNightType timeOfDay) => timeOfDay == DayNightType.Night ? night : Color.White;

    void Change(Sky sky)
    {
        if (coming == sky)
            return;
        coming = sky;
        change?.Stop();
        cloudMotion?.Kill();
        change = Run(TransitionTo(sky));
    }

    // Loads the new image in the background, and only then changes the sky.
    IEnumerator TransitionTo(Sky sky)
    {
        var path = sky == Sky.Snow ? "Atlas/Casolet/Snow.dyn#surroundingsInSnow" : "Atlas/Casolet/Rain.dyn#surroundingsInRain";
        var picture = sky == Sky.Clear ? null : ResourceUtil.LoadAsset<Sprite>(path);
        yield return Wait.Until(() => picture?.Texture.TryUpload() != false);
        if (Weather.Clouds.Value is { Strength: > 0 } old && old.Sky != sky)
            yield return Cover(old.Sky, 0);
        if (picture == null)
            yield break;
        cloudyGarden.Sprite = picture;
        Show(Weather.Clouds);
        yield return Cover(sky, 1);
    }

    Motion Cover(Sky sky, float strength) => cloudMotion =
        Tween.To(() => Weather.Clouds.Value.Strength, now => Weather.Clouds.Value = new(sky, now), strength, CloudFadeSeconds).Of(Object);

    void Show(Clouds clouds)
    {
        var strength = cloudyGarden.Sprite == null ? 0 : clouds.Strength;
        garden.Color = Weather.Night;
        cloudyGarden.Color = Weather.Night.Value.WithAlpha(strength);
        garden.IsEnabled = strength < 1;
    }
}
