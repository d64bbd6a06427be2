using Casolet.Ui;

namespace Casolet.Game.Tests.Ui;

public sealed class TypewriterTextTests
{
    [Theory]
    [InlineData(60)]
    [InlineData(15)]
    public void Text_appears_equally_fast_at_low_frame_rates(int framesPerSecond)
    {
        var text = new StageObject("text").Add<Text>();
        var typing = Coroutines.Run(text.Write(new string('o', 90)));
        for (var i = 0; i < framesPerSecond; i++)
            Stage.Step(1.0 / framesPerSecond);
        Assert.InRange(text.VisibleLength, 59, 61);
        typing.Stop();
        text.Object.DestroyNow();
    }
}
