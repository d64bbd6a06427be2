using Casolet.Engine;
using Casolet.Platform;
using Casolet.Platform.Time;
using Xunit;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Library.Tests.Platform;

public sealed class ServerTimeTests : IDisposable
{
    const double Answer = 1_700_000_000.5;

    readonly TestFolder folder = new();

    public void Dispose()
    {
        Fetch("no time");
        folder.Dispose();
    }

    [Fact]
    public void The_clock_is_the_services_from_its_answer_on()
    {
        var began = Clock.RealTime;
        Fetch("1700000000.5");
        Assert.True(ServerTime.IsFetchedServerTime);
        Assert.InRange(DateTime.NowTotalSeconds, Answer, Answer + Clock.RealTime - began + 0.001);
        Assert.Equal(DateTime.UtcNow, DateTime.Now.ToUniversalTime(), TimeSpan.FromSeconds(1));
    }

    [Theory]
    [InlineData("<html>please log in</html>")]
    [InlineData("NaN")]
    [InlineData("1e300")]
    public void An_answer_that_is_no_time_leaves_the_devices_clock(string answer)
    {
        Fetch(answer);
        Assert.False(ServerTime.IsFetchedServerTime);
        Assert.Equal(System.DateTime.UtcNow, DateTime.UtcNow, TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void A_start_of_the_program_switches_the_developers_offset_off()
    {
        DateTime.TimeTickOffset = TimeSpan.TicksPerDay;
        DateTime.EnableCheatTime = true;
        Assert.Equal(System.DateTime.UtcNow.AddDays(1), DateTime.UtcNow, TimeSpan.FromSeconds(1));
        DateTime.InitLoader();
        Assert.False(DateTime.EnableCheatTime);
        Assert.Equal(System.DateTime.UtcNow, DateTime.UtcNow, TimeSpan.FromSeconds(1));
    }

    // Each service is asked in turn: both give the same answer here.
    void Fetch(string answer)
    {
        File.WriteAllText(folder["tm"], answer);
        NetworkSettings.Instance.timeUrl1 = NetworkSettings.Instance.timeUrl2 = "file://" + folder["tm"];
        var routine = Routines.Run(ServerTime.FetchNow());
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Stage.Step(0.001);
            return routine.IsDone;
        }, TimeSpan.FromMinutes(5)));
    }
}
