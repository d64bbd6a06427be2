using System.Collections;
using Casolet.Characters;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Light;
using Casolet.Rooms;

namespace Casolet.App;

/// <summary>Day and night over the house, and the weather round it.</summary>
public sealed class HomeSky : BaseStagehandBehaviourController
{
    const double Dusk = 10, Gathering = 1.2;

    /// <summary>What clouds do to the garden: another picture of it, and paler things.</summary>
    sealed record Clouds(string Garden, Color Veil);

    static readonly Clouds rain = new("Atlas/Casolet/Rain.dyn#surroundingsInRain", Color.Parse("#8FA3B452")), snow = new("Atlas/Casolet/Snow.dyn#surroundingsInSnow", Color.Parse("#F1F6FA66"));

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

    /// <summary>The garden on a fine day, the same in other weather, and the stars over it.</summary>
    public SpriteRenderer garden = null!, cloudy = null!, stars = null!;

    public StageObject rooms = null!, plots = null!;

    public Color mNightColor32 = Color.White;

    SpriteRenderer[] outside = [];
    Light2D? starlight;
    Clouds? clouds;

    WeatherSystem Weather => this.GetSystem<WeatherSystem>();

    public void Begin()
    {
        outside = [.. Outside()];
        (cloudy.Color, stars.Color) = (Color.White.WithAlpha(0), Color.White.WithAlpha(0));
        Weather.DayNight.RegisterWithInitValue(OnDayNightChange).EndWith(this);
        Weather.Weather.RegisterWithInitValue(OnWeatherChange).EndWith(this);
    }

    void OnWeatherChange(WeatherType weather)
    {
        Clear();
        ParticleUtil.PlayParticle($"Particles/UI/Main/Gfx_Main_Sky_{particleDic[weather]}.blueprint", Particles);
        clouds = weather switch
        {
            WeatherType.LightRain or WeatherType.HeavyRain => rain,
            WeatherType.LightSnow or WeatherType.HeavySnow => snow,
            _ => null,
        };
        foreach (var patch in rooms.GetAllBelow<Sunlight>())
            patch.IsEnabled = clouds == null;
        Run(Gather(clouds));
        ShowStars(Weather.DayNight.Value);
    }

    // The picture is read beside the game; only then it lies over the sunny one.
    IEnumerator Gather(Clouds? coming)
    {
        var picture = coming == null ? null : ResourceUtil.LoadAsset<Sprite>(coming.Garden);
        yield return Wait.Until(() => picture?.Texture.TryUpload() != false);
        if (coming != clouds)
            yield break;
        cloudy.Sprite = picture ?? cloudy.Sprite;
        garden.IsEnabled = true;
        Fade(cloudy, coming == null ? 0 : 1, Gathering).OnComplete(() => garden.IsEnabled = coming == null);
        foreach (var thing in outside)
            Tween.To(() => thing.Wash, wash => thing.Wash = wash, coming?.Veil ?? thing.Wash.WithAlpha(0), Gathering).Of(thing.Object);
    }

    void OnDayNightChange(DayNightType hour)
    {
        const string id = "LightColorTransition";
        var light = Light2DRenderFeature.Instance;
        Motions.Kill(id);
        Tween.To(() => light.globalLightColor, color => light.globalLightColor = color, hour == DayNightType.Night ? mNightColor32 : Color.White, Dusk).Named(id);
        ShowStars(hour);
        // The sun doesn't shine at night, nor do stars by day.
        if ((hour, Weather.Weather.Value) is (DayNightType.Night, WeatherType.Sunny) or (DayNightType.Day, WeatherType.Star))
            Clear();
    }

    void ShowStars(DayNightType hour)
    {
        var areOut = hour == DayNightType.Night && clouds == null;
        if (areOut && starlight == null)
        {
            stars.Sprite = ResourceUtil.LoadAsset<Sprite>("Atlas/Casolet/Stars.dyn#stars");
            starlight = stars.Object.Add<Light2D>();
            // The night darkens all that doesn't shine itself.
            starlight.BindModel(new() { lightType = LightType.Sprite, sprite = stars.Sprite, size = 1, color = Color.White, globalEffect = 1, meshMode = new() { shader = MeshModeShader.Alpha, alpha = 1 } });
        }
        starlight?.IsEnabled = areOut;
        Fade(stars, areOut ? 1 : 0, Dusk);
    }

    static Motion Fade(SpriteRenderer picture, float alpha, double time)
    {
        var id = $"{picture.Object.Path}[fade]";
        Motions.Kill(id);
        return Tween.To(() => picture.Color.A, strength => picture.Color = picture.Color.WithAlpha(strength), alpha, time).Of(picture.Object).Named(id);
    }

    /// <summary>What grows or stands round the house.</summary>
    IEnumerable<SpriteRenderer> Outside()
    {
        foreach (var thing in garden.Object.GetAllBelow<SpriteRenderer>())
            if (thing != garden && thing != cloudy && thing != stars)
                yield return thing;
        foreach (var plot in plots.GetAllBelow<RoomLockController>())
            foreach (var place in (StageObject?[])[plot.mLock, plot.mLockBrand])
                if (place?.FindBelow("Picture")?.Get<SpriteRenderer>() is { } picture)
                    yield return picture;
        foreach (var room in rooms.GetAllBelow<Room>())
            foreach (var hedge in (SpriteRenderer?[])[room.floorBorder2, room.floorBorder3])
                if (hedge != null)
                    yield return hedge;
    }

    void Clear()
    {
        foreach (var effect in Particles.Children.ToArray())
            effect.Destroy();
    }
}
