using Casolet.App;
using Xunit;

namespace Casolet.Game.Tests.App;

public sealed class LoadingBarTests
{
    const float Covered = .5f, Stall = .1f;

    [Theory]
    [InlineData(1.5f, 1, 0)]
    [InlineData(1.5f, 1, 4)]
    [InlineData(3, .2f, 0)]
    [InlineData(.8f, 6, 10)]
    public void The_bar_never_leaps_nor_stands_at_its_end_and_gets_there_with_the_page(float last, float pageTakes, int stalls)
    {
        var bar = new LoadingBar(last);
        var atEnd = 0;
        Pass(pageTakes);
        bar.EndIn(Covered);
        Pass(Covered);
        Assert.InRange(bar.Share, .97f, 1);
        Assert.InRange(atEnd, 0, 8);

        void Pass(float seconds)
        {
            while (seconds > .001f)
            {
                var frame = Math.Min(stalls-- > 0 ? Stall : 1 / 60f, seconds);
                var before = bar.Share;
                bar.Advance(frame);
                seconds -= frame;
                Assert.InRange(bar.Share - before, 0, .075f);
                atEnd += bar.Share >= .98f ? 1 : 0;
            }
        }
    }
}
