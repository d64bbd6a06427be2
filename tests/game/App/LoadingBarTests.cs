using Casolet.App;
using Xunit;

namespace Casolet.Game.Tests.App;

public sealed class LoadingBarTests
{
    const float FinishSeconds = .5f, StallSeconds = .1f;

    [Theory]
    [InlineData(1.5f, 1, 0)]
    [InlineData(1.5f, 1, 4)]
    [InlineData(3, .2f, 0)]
    [InlineData(.8f, 6, 10)]
    public void Loading_bar_moves_smoothly_and_reaches_its_end_just_when_the_page_is_ready(float last, float pageTakes, int stalls)
    {
        var bar = new LoadingBar(last);
        var atEnd = 0;
        Pass(pageTakes);
        bar.FinishIn(FinishSeconds);
        Pass(FinishSeconds);
        Assert.InRange(bar.Progress, .97f, 1);
        Assert.InRange(atEnd, 0, 8);

        void Pass(float seconds)
        {
            while (seconds > .001f)
            {
                var frame = Math.Min(stalls-- > 0 ? StallSeconds : 1 / 60f, seconds);
                var before = bar.Progress;
                bar.Advance(frame);
                seconds -= frame;
                Assert.InRange(bar.Progress - before, 0, .075f);
                atEnd += bar.Progress >= .98f ? 1 : 0;
            }
        }
    }
}
