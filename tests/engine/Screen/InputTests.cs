using System.Numerics;

namespace Casolet.Engine.Tests.Screen;

public sealed class InputTests
{
    [Fact]
    public void Touch_shorter_than_a_frame_still_begins_in_one_frame_and_ends_in_the_next()
    {
        Input.BeginFrame();
        Input.Press(new Vector2(5, 5));
        Input.Release(new Vector2(5, 5));
        Assert.Equal((true, false, 1), (Input.WasPressedThisFrame, Input.WasReleasedThisFrame, Input.TouchCount));
        Input.BeginFrame();
        Assert.Equal((false, true, 1), (Input.WasPressedThisFrame, Input.WasReleasedThisFrame, Input.TouchCount));
        Input.BeginFrame();
        Assert.Equal(0, Input.TouchCount);
    }
}
