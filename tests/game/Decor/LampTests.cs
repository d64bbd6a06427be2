using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Game.Tests.Pages;
using Casolet.Light;
using Xunit;

namespace Casolet.Game.Tests.Decor;

public sealed class LampTests : IClassFixture<GameFixture>
{
    [Theory]
    [InlineData(1, false)]
    // The second tap comes while the light is still fading out.
    [InlineData(2, true)]
    public void Light_of_a_tapped_lamp_fades_and_then_stays_fully_on_or_off(int taps, bool isOn)
    {
        using var page = new PageDriver(PageNumber.P001Main);
        var lamp = GameFixture.Decor.GetAllRoomAllItem().First(static item => item.GetAnimationType() == AnimationType.ChangeLightImageAndLight);
        var light = lamp.Object.GetInChildren<Light2D>()!;
        Assert.Equal((true, 1), (light.IsActiveAndEnabled, light.Strength));
        for (var i = 0; i < taps; i++)
        {
            lamp.ShowNextState();
            PageDriver.Wait(.05);
            Assert.InRange(light.Strength, .01f, .99f);
        }
        PageDriver.Wait(.5);
        Assert.Equal((isOn, isOn ? 1 : 0), (light.IsActiveAndEnabled, light.Strength));
        if (!isOn)
            lamp.ShowNextState();
    }
}
