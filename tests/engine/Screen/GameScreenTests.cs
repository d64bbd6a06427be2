using System.Numerics;
using Xunit;

namespace Casolet.Engine.Tests.Screen;

public sealed class GameScreenTests : IDisposable
{
    public void Dispose() => GameScreen.Resize(540, 960);

    [Theory]
    [InlineData(540, 960, 1920)]
    [InlineData(540, 1080, 2160)]
    [InlineData(500, 2000, 2400)]
    [InlineData(1600, 960, 1920)]
    public void Any_window_shows_a_portrait_screen_in_its_middle(int width, int height, float expected)
    {
        GameScreen.Resize(width, height);
        Assert.Equal(expected, GameScreen.Height);
        Assert.True(Vector2.Distance(GameScreen.Size / 2, GameScreen.FromWindow(width / 2f, height / 2f)) < 3);
    }

    [Fact]
    public void A_notch_at_the_top_is_no_safe_place()
    {
        GameScreen.Resize(540, 960);
        GameScreen.KeepSafe(new Rect(0, 40, 540, 920));
        Assert.Equal(new Rect(0, 0, 1080, 1840), GameScreen.SafeArea);
    }
}
