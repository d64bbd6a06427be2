using System.Diagnostics;
using Casolet.Engine;
using Casolet.Library.Tests.Assets;
using Casolet.Platform;
using Microsoft.Data.Sqlite;
using Xunit;

namespace Casolet.Library.Tests.Platform;

/// <summary>The real collector, and players who are cut off, killed and asked whether they mind.</summary>
public sealed class AnalyticsTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly Process collector;
    readonly string address;

    public AnalyticsTests()
    {
        collector = Process.Start(new ProcessStartInfo("dotnet", [SampleProgram.ServicesProgram, "--urls", "http://127.0.0.1:0", "--events:key", "secret", "--events:file", Database])
        {
            RedirectStandardOutput = true,
        })!;
        address = collector.StandardOutput.ReadLine()!;
    }

    string Database => folder["events.db"];

    public void Dispose()
    {
        collector.Kill();
        collector.WaitForExit();
        Architecture.Reset();
        BrimvaleSettings.Instance.appID = "";
        BrimvaleSystem.Clocked = static () => DateTime.Now;
        VTNative.Host = null;
        BrimvaleEvent.ForgetSeq();
        folder.Dispose();
    }

    [Fact]
    public void Each_event_arrives_once_whatever_happens()
    {
        using var connection = new LossyConnection(address);
        var kept = new List<string>();
        // Each run goes on in the folder that the one before has left.
        for (var run = 0; run < 10; run++)
            kept.AddRange(Play($"{run}", Random.Shared.Next(2, 60), connection.Address).Kept);
        connection.Lost = 5;
        var (last, ended) = Play("last", int.MaxValue, connection.Address);
        kept.AddRange(last);
        Assert.True(ended, "something still waits");
        var found = Query("select v1 from event where action = 'sample'");
        Assert.Equal(found.Count, found.Distinct().Count());
        Assert.Empty(kept.Except(found));
        Assert.InRange(kept.Count, 200, int.MaxValue);
    }

    [Fact]
    public void A_no_takes_back_what_waits_and_a_yes_begins_anew()
    {
        Tracking.Use(address);
        var system = Architecture.Current.GetSystem<BrimvaleSystem>();
        system.Run();
        Tell("before");
        WaitUntil(() => Samples.Contains("before"));
        BrimvaleSettings.Instance.brimvaleUrlPrefix = "http://127.0.0.1:1/";
        Tell("waiting");
        system.SaveMessageToDisk(true);
        system.SetSystemEnabled(false);
        Tell("refused");
        WaitUntil(() => Directory.GetFiles(folder["BVSaveData"], "*", SearchOption.AllDirectories).Length == 0);
        BrimvaleSettings.Instance.brimvaleUrlPrefix = $"{address}/v2/track/";
        system.SetSystemEnabled(true);
        Tell("after");
        WaitUntil(() => Samples.Contains("after"));
        Assert.Equal(["before", "after"], Samples);

        void Tell(string id) => system.Track(new Tracking.Sample(id));
    }

    [Fact]
    public void A_day_ends_once_however_late_the_clock_is_read()
    {
        Tracking.Use("http://127.0.0.1:1");
        var now = new DateTime(2026, 12, 23, 22, 0, 0);
        BrimvaleSystem.Clocked = () => now;
        Architecture.Current.GetSystem<BrimvaleSystem>().Run();
        foreach (var step in (TimeSpan[])[new(1, 59, 59), new(0, 0, 0), new(0, 0, 1), new(24, 0, 0)])
        {
            now += step;
            Stage.Step(1.1);
        }
        Architecture.Current.SendEvent(new ApplicationPauseEvent(true));
        now += new TimeSpan(24, 0, 0);
        Stage.Step(1.1);
        Architecture.Current.GetSystem<BrimvaleSystem>().SaveMessageToDisk(true);
        var told = new BrimvaleMessage();
        foreach (var file in Directory.GetFiles(folder["BVSaveData/HighPriority"]).OrderBy(File.GetCreationTime))
            told.FromBytes(File.ReadAllBytes(file));
        Assert.Equal(["$install", "$login", "background", "$session", "$login", "background", "$session", "$login", "background"], told.Events.Select(static one => one.ActionName));
        Assert.Equal(["7199", "86400"], told.Events.Where(static one => one.ActionName == "$session").Select(static one => one.Parameters["v1"]));
    }

    // The tables come with the first event.
    List<string> Samples => Query("select name from sqlite_master where name = 'event'").Count == 0 ? [] : Query("select v1 from event where action = 'sample' order by seq");

    static void WaitUntil(Func<bool> condition)
    {
        for (var began = Stopwatch.StartNew(); !condition(); Thread.Sleep(20))
        {
            Assert.True(began.Elapsed.TotalSeconds < 60);
            Stage.Step(.02);
        }
    }

    (string[] Kept, bool Ended) Play(string name, int steps, string url)
    {
        using var player = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Casolet.Crash.dll"), "track", folder["player"], name, $"{steps}", url])
        {
            RedirectStandardOutput = true,
        })!;
        var said = player.StandardOutput.ReadToEnd();
        player.WaitForExit();
        // The last line may have been cut with its writer.
        return ([.. said[..(said.LastIndexOf('\n') + 1)].Split('\n', StringSplitOptions.RemoveEmptyEntries)], player.ExitCode == 0);
    }

    List<string> Query(string text)
    {
        using var database = new SqliteConnection($"Data Source={Database};Pooling=false");
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = text;
        using var reader = command.ExecuteReader();
        var found = new List<string>();
        while (reader.Read())
            found.Add(reader.GetString(0));
        return found;
    }
}
