using System.Numerics;
using Xunit;

namespace Casolet.Engine.Tests.Screen;

public sealed class InputTests
{
    [Fact]
    public void A_touch_shorter_than_a_frame_is_seen_to_begin_and_to_end()
    {
        Input.BeginFrame();
        Input.Press(new Vector2(5, 5));
        Input.Release(new Vector2(5, 5));
        Assert.Equal((true, false, 1), (Input.WentDown, Input.WentUp, Input.TouchCount));
        Input.BeginFrame();
        Assert.Equal((false, true, 1), (Input.WentDown, Input.WentUp, Input.TouchCount));
        Input.BeginFrame();
        Assert.Equal(0, Input.TouchCount);
    }
}
