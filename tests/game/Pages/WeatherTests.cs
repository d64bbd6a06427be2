using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Light;
using Casolet.Rooms;

namespace Casolet.Game.Tests.Pages;

public sealed class WeatherTests : IClassFixture<GameFixture>, IDisposable
{
    static WeatherSystem Weather => Architecture.Current.GetSystem<WeatherSystem>();

    static GardenWeather Garden => Engine.Pages.GetAll<GardenWeather>().Single();

    public void Dispose()
    {
        Weather.Weather.Value = WeatherType.Sunny;
        (Weather.DayNight.Value, Weather.Clouds.Value, Weather.Night.Value) = (DayNightType.Day, default, Color.White);
        Light2DRenderFeature.Instance.globalLightColor = Color.White;
        Window.Close();
    }

    [Fact]
    public void Clouds_appear_change_and_disappear_with_the_weather()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        Weather.Weather.Value = WeatherType.LightRain;
        PageDriver.Until(static () => Weather.Clouds.Value == new Clouds(Sky.Rain, 1));
        var wet = Garden.cloudyGarden.Sprite!.Name;
        Assert.False(Garden.garden.IsEnabled);

        // The weather changes again before the snow clouds have appeared.
        Weather.Weather.Value = WeatherType.HeavySnow;
        PageDriver.Frame();
        Weather.Weather.Value = WeatherType.HeavyRain;
        PageDriver.Wait(4);
        Assert.Equal((new Clouds(Sky.Rain, 1), wet), (Weather.Clouds.Value, Garden.cloudyGarden.Sprite!.Name));

        Weather.Weather.Value = WeatherType.HeavySnow;
        PageDriver.Until(static () => Weather.Clouds.Value == new Clouds(Sky.Snow, 1));
        Assert.NotEqual(wet, Garden.cloudyGarden.Sprite!.Name);

        Weather.Weather.Value = WeatherType.Petal;
        PageDriver.Until(static () => Weather.Clouds.Value.Strength == 0);
        Assert.True(Garden.garden.IsEnabled);
    }

    [Theory]
    // At night, the rooms are only dark on the home page.
    [InlineData(PageNumber.P001Main, false)]
    [InlineData(PageNumber.P003Casolet, true)]
    public void Garden_is_not_darkened_twice_at_night(PageNumber number, bool isLitInside)
    {
        Weather.DayNight.Value = DayNightType.Night;
        using var page = new PageDriver(number);
        PageDriver.Wait(11);
        Assert.Equal((isLitInside, isLitInside), (Light2DRenderFeature.Instance.globalLightColor == Color.White, Garden.garden.Color != Color.White));
        Assert.Equal(1, Weather.OutdoorDarkness);
    }

    [Fact]
    public void Photos_of_the_home_are_as_dark_as_the_page_at_night()
    {
        Window.Open(new WindowOptions("Tests", 100, 178) { IsHidden = true });
        using var page = new PageDriver(PageNumber.P001Main);
        var day = TakePhoto();
        Light2DRenderFeature.Instance.globalLightColor = new(.4f, .4f, .4f);
        Assert.InRange(TakePhoto() / day, .35, .7);

        // Returns the brightness of the photo, from 0 to 255.
        static double TakePhoto()
        {
            var (game, area) = (Architecture.Current, Engine.Pages.Find("Interface")!);
            var brightness = 0.0;
            using (game.RegisterEvent<CameraCaptureDataEvent>(photo => brightness = photo.Textures[0].Pixels.Average(static part => part)))
                game.SendCommand(new CameraCaptureCommand(CameraCaptureSource.MainScene, area, isVibrate: false));
            return brightness;
        }
    }
}
