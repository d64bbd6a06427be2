using Casolet.Base;
using Casolet.Platform;
using Casolet.Platform.Time;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Library.Tests.Platform;

public sealed class ServerTimeTests : IDisposable
{
    const double Answer = 1_700_000_000.5;

    readonly TestFolder folder = new();

    public void Dispose()
    {
        // Stop the game's own requests for the server time.
        StepworkManager.Instance.Dispose();
        StepworkManager.Release();
        Fetch("no time");
        ServerTime.Device = static () => System.DateTime.UtcNow;
        folder.Dispose();
    }

    [Fact]
    public void Game_clock_uses_the_server_time_as_soon_as_it_is_known()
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
    public void Device_clock_is_used_if_the_time_server_sends_an_invalid_response(string answer)
    {
        Fetch(answer);
        Assert.False(ServerTime.IsFetchedServerTime);
        Assert.Equal(System.DateTime.UtcNow, DateTime.UtcNow, TimeSpan.FromSeconds(1));
    }

    [Theory]
    [InlineData(20)]
    [InlineData(-20)]
    public void Server_time_is_requested_again_after_the_device_clock_has_jumped(int hours)
    {
        Fetch("1700000000.5");
        var following = Coroutines.Run(ServerTime.WatchForClockChanges());
        // Small corrections of the device's clock are ignored.
        MoveDevice(TimeSpan.FromSeconds(20));
        Assert.True(ServerTime.IsFetchedServerTime);

        File.Delete(folder["tm"]);
        MoveDevice(TimeSpan.FromHours(hours));
        Assert.Equal(System.DateTime.UtcNow.AddHours(hours), DateTime.UtcNow, TimeSpan.FromMinutes(5));

        File.WriteAllText(folder["tm"], "1800000000");
        StepUntil(static () => ServerTime.IsFetchedServerTime);
        Assert.Equal(ServerTime.ParseToUtcTime(1_800_000_000), DateTime.UtcNow, TimeSpan.FromMinutes(5));
        following.Stop();

        static void MoveDevice(TimeSpan way)
        {
            ServerTime.Device = () => System.DateTime.UtcNow + way;
            for (var i = 0; i < 20; i++)
                Stage.Step(.1);
        }
    }

    [Fact]
    public void Cheat_time_is_turned_off_when_the_program_starts()
    {
        DateTime.TimeTickOffset = TimeSpan.TicksPerDay;
        DateTime.EnableCheatTime = true;
        Assert.Equal(System.DateTime.UtcNow.AddDays(1), DateTime.UtcNow, TimeSpan.FromSeconds(1));
        DateTime.InitLoader();
        Assert.False(DateTime.EnableCheatTime);
        Assert.Equal(System.DateTime.UtcNow, DateTime.UtcNow, TimeSpan.FromSeconds(1));
    }

    // Requests the server time, but reads the answer from a file instead of a server.
    void Fetch(string answer)
    {
        File.WriteAllText(folder["tm"], answer);
        NetworkSettings.Instance.timeUrl1 = NetworkSettings.Instance.timeUrl2 = "file://" + folder["tm"];
        var routine = Coroutines.Run(ServerTime.FetchNow());
        StepUntil(() => routine.IsDone);
    }

    static void StepUntil(Func<bool> isReached) => Assert.True(SpinWait.SpinUntil(() =>
    {
        Stage.Step(0.001);
        return isReached();
    }, TimeSpan.FromMinutes(5)));
}
