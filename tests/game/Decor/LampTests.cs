using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Game.Tests.Pages;
using Casolet.Light;

namespace Casolet.Game.Tests.Decor;

public sealed class LampTests : IClassFixture<GameFixture>
{
    [Fact]
    public void Tap_switches_the_light_of_a_lamp_off_and_on()
    {
        using var page = new PageDriver(PageNumber.P001Main);
        var lamp = GameFixture.Decor.GetAllRoomAllItem().First(static item => item.GetAnimationType() == AnimationType.ChangeLightImageAndLight);
        var light = lamp.Object.GetInChildren<Light2D>()!;
        foreach (var isOn in (bool[])[false, true])
        {
            lamp.ShowNextState();
            Assert.Equal((isOn, isOn ? 1 : 0), (light.IsActiveAndEnabled, lamp.ItemCreatData.AnimationState));
        }
    }
}
