using Casolet.App;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Game.Tests.App;

public sealed class PlayTimeTests : IDisposable
{
    public PlayTimeTests() => (DateTime.TimeTickOffset, DateTime.EnableCheatTime) = (0, true);

    public void Dispose()
    {
        (DateTime.TimeTickOffset, DateTime.EnableCheatTime) = (0, false);
        Architecture.Reset();
    }

    [Fact]
    public void Minimized_time_does_not_count_even_if_the_window_is_closed_while_minimized()
    {
        var times = Architecture.Current.Register(new BvSystem());
        times.StartMiniGame("");
        PassHours(1);
        Minimize(true);
        PassHours(10);
        Minimize(false);
        PassHours(1);
        Minimize(true);
        PassHours(10);
        times.EndMiniGame("");
        Assert.Equal(2, times.GetPlayMiniGameTime("") / 3600, tolerance: .5);

        static void Minimize(bool isMinimized) => Architecture.Current.SendEvent(new ApplicationPauseEvent(isMinimized));
        static void PassHours(int hours) => DateTime.TimeTickOffset += TimeSpan.FromHours(hours).Ticks;
    }
}
