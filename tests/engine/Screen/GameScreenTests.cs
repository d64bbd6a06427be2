using System.Numerics;

namespace Casolet.Engine.Tests.Screen;

public sealed class GameScreenTests : IDisposable
{
    public void Dispose() => GameScreen.Resize(540, 960);

    [Theory]
    [InlineData(540, 960, 1920)]
    [InlineData(540, 1080, 2160)]
    [InlineData(500, 2000, 2400)]
    [InlineData(1600, 960, 1920)]
    public void Game_screen_is_centered_and_portrait_in_a_window_of_any_size(int width, int height, float expected)
    {
        GameScreen.Resize(width, height);
        Assert.Equal(expected, GameScreen.Height);
        Assert.True(Vector2.Distance(GameScreen.Size / 2, GameScreen.FromWindow(width / 2f, height / 2f)) < 3);
    }

    [Fact]
    public void Safe_area_excludes_a_notch_at_the_top()
    {
        GameScreen.Resize(540, 960);
        GameScreen.SetSafeArea(new Rect(0, 40, 540, 920));
        Assert.Equal(new Rect(0, 0, 1080, 1840), GameScreen.SafeArea);
    }
}
