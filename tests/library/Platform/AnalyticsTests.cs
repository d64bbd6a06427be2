using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Casolet.Library.Tests.Assets;
using Casolet.Platform;
using Microsoft.Data.Sqlite;

namespace Casolet.Library.Tests.Platform;

/// <summary>Tests the game's analytics with the real server.</summary>
public sealed class AnalyticsTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly Process collector;
    readonly string address;

    public AnalyticsTests()
    {
        string[] words = [SampleProgram.ServicesProgramPath, "--urls", "http://127.0.0.1:0", "--events:file", Database];
        collector = Process.Start(new ProcessStartInfo("dotnet", words)
        {
            RedirectStandardOutput = true,
            Environment = { ["Events__Key"] = "secret" },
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
        BrimvaleSystem.GetLocalTime = static () => DateTime.Now;
        VTNative.Host = null;
        BrimvaleEvent.ResetSequenceNumber();
        folder.Dispose();
    }

    [Fact]
    public void Each_saved_event_arrives_exactly_once_despite_lost_connections_and_crashes()
    {
        using var connection = new LossyConnection(address);
        var kept = new List<string>();
        // Each run continues with the data folder of the previous one.
        for (var run = 0; run < 10; run++)
            kept.AddRange(Play($"{run}", Random.Shared.Next(2, 60), connection.Address).Kept);
        connection.LossPercentage = 5;
        var (last, ended) = Play("last", int.MaxValue, connection.Address);
        kept.AddRange(last);
        Assert.True(ended, "something still waits");
        var found = Query("select v1 from event where action = 'sample'");
        Assert.Equal(found.Count, found.Distinct().Count());
        Assert.Empty(kept.Except(found));
        Assert.InRange(kept.Count, 200, int.MaxValue);
    }

    [Fact]
    public void Disabling_analytics_deletes_unsent_events_and_later_events_are_sent_once_enabled()
    {
        AnalyticsTestClient.Use(address);
        var system = Architecture.Current.GetSystem<BrimvaleSystem>();
        system.Run();
        Tell("before");
        WaitUntil(() => ReceivedSampleEvents.Contains("before"));
        BrimvaleSettings.Instance.brimvaleUrlPrefix = "http://127.0.0.1:1/";
        Tell("waiting");
        system.SaveMessageToDisk(true);
        system.SetSystemEnabled(false);
        WaitUntil(() => Directory.GetFiles(folder["BVSaveData"], "*", SearchOption.AllDirectories).Length == 0);
        Tell("refused");
        BrimvaleSettings.Instance.brimvaleUrlPrefix = $"{address}/v2/track/";
        system.SetSystemEnabled(true);
        Tell("after");
        WaitUntil(() => ReceivedSampleEvents.Contains("after"));
        Assert.Equal(["before", "after"], ReceivedSampleEvents);

        void Tell(string id) => system.Track(new AnalyticsTestClient.Sample(id));
    }

    [Fact]
    public async Task Analytics_server_stores_only_valid_signed_events_and_always_responds_with_200()
    {
        var batch = """{"$uid":"a","$client":"Android","$timezone":"GMT+01:00","$events":["""
            + """{"$action":"sample","$time":5,"$seq":1,"v1":"é"},{"$action":"sample","$time":5,"$seq":2,"v1":"b"}]}""";
        (string Body, string? Key, string Answer)[] told =
        [
            (batch, AnalyticsTestClient.Key, "0"), (batch, AnalyticsTestClient.Key, "0"),
            (batch.Replace("\"b\"", "\"c\""), "another key", "1"), (batch, null, "1"),
            ("", AnalyticsTestClient.Key, "1"), ("{", AnalyticsTestClient.Key, "1"),
            ("[1]", AnalyticsTestClient.Key, "1"), ("""{"$events":[{"$seq":9}]}""", AnalyticsTestClient.Key, "1"),
            ("""{"$uid":"a","$events":[{"$seq":3,"$time":5,"v1":"half"},{"$seq":4,"$time":"x"}]}""", AnalyticsTestClient.Key, "1"),
            (batch + new string(' ', 3 << 20), AnalyticsTestClient.Key, "1"),
        ];
        // The server must replace a file that isn't a valid database.
        File.WriteAllText(Database, new string('x', 5000));
        using var client = new HttpClient();
        foreach (var (body, key, answer) in told)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, $"{address}/v2/track/sample") { Content = new StringContent(body) };
            if (key != null)
                request.Headers.Add("sign", Sign(body + key));
            using var reply = await client.SendAsync(request, TestContext.Current.CancellationToken);
            Assert.Equal((200, $$"""{"errorCode":{{answer}}}"""),
                ((int)reply.StatusCode, await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken)));
        }
        Assert.Equal(["é", "b"], ReceivedSampleEvents);

        static string Sign(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
    }

    [Fact]
    public void Analytics_message_has_the_expected_JSON_after_it_was_saved_and_loaded()
    {
        AnalyticsTestClient.Use(address);
        var told = new AnalyticsTestClient.Sample("<é> & \"b\"") { Priority = EnumEventPriority.High };
        (told.Properties["$time"], told.Properties["$seq"], told.Props["deep"]) = (5L, 7, true);
        var message = new BrimvaleMessage { Events = { told }, IsHighPriority = true };
        var read = new BrimvaleMessage();
        read.FromBytes(message.ToBytes());
        read.Initialize();
        read.SetUid();
        var (zone, version) = (BrimvaleMessage.GetLocalTimeZone(), Application.Version);
        Assert.Equal($$"""{"$uid":"{{AnalyticsTestClient.Player}}","$client":"Android","$timezone":"{{zone}}","$events":["""
            + $$"""{"$action":"sample","$time":5,"$seq":7,"$network_type":"WIFI","$app_version":"{{version}}","v1":"<é> & \"b\"","$props":"""
            + """{"deep":true}}]}""", read.ToJson());
        Assert.Equal((told, true), (read.Events[0], read.IsHighPriority));
        Assert.Equal(["GMT+05:30", "GMT-03:30", "GMT+00:00"],
            new[] { 330, -210, 0 }.Select(static minutes => BrimvaleMessage.FormatTimeZone(TimeSpan.FromMinutes(minutes))));
    }

    [Fact]
    public void Session_ends_once_at_midnight_even_if_the_clock_is_read_late()
    {
        AnalyticsTestClient.Use("http://127.0.0.1:1");
        var now = new DateTime(2026, 12, 23, 22, 0, 0);
        BrimvaleSystem.GetLocalTime = () => now;
        Architecture.Current.GetSystem<BrimvaleSystem>().Run();
        foreach (var step in (TimeSpan[])[new(1, 59, 59), new(0, 0, 0), new(0, 0, 1), new(24, 0, 0)])
        {
            now += step;
            Stage.Step(1.1);
        }
        now += new TimeSpan(0, 0, 5);
        Architecture.Current.GetSystem<BrimvaleSystem>().TrackSessionRecord2();
        Architecture.Current.SendEvent(new ApplicationPauseEvent(true));
        now += new TimeSpan(24, 0, 0);
        Stage.Step(1.1);
        Architecture.Current.SendEvent(new ApplicationPauseEvent(false));
        // The player leaves in the last second of a day.
        now = now.Date + new TimeSpan(23, 59, 59);
        Stage.Step(1.1);
        Architecture.Current.SendEvent(new ApplicationPauseEvent(true));
        Architecture.Current.GetSystem<BrimvaleSystem>().SaveMessageToDisk(true);
        var told = new BrimvaleMessage();
        foreach (var file in Directory.GetFiles(folder["BVSaveData/HighPriority"]).OrderBy(File.GetCreationTime))
            told.FromBytes(File.ReadAllBytes(file));
        Assert.Equal(
            [
                "$install", "$login", "background", "$session", "$login", "background", "$session", "$login", "$session", "background", "$session",
                "$login", "background", "$session",
            ],
            told.Events.Select(static one => one.ActionName));
        Assert.Equal(["7199", "86400", "5", "5", "86394"],
            told.Events.Where(static one => one.ActionName == "$session").Select(static one => one.Parameters["v1"]));
    }

    [Fact]
    public void Write_error_in_analytics_does_not_reveal_the_path_of_the_players_folder()
    {
        AnalyticsTestClient.Use("http://127.0.0.1:1");
        File.WriteAllText(folder["BVSaveData"], "where a folder should be");
        var told = "";
        Architecture.Current.RegisterEvent<BrimvaleIOEvent>(e => told = e.ExceptionName);
        Architecture.Current.GetSystem<BrimvaleSystem>().Track(new AnalyticsTestClient.Sample(""));
        WaitUntil(() => told.Length > 0);
        Assert.Contains("BVSaveData", told);
        Assert.DoesNotContain(folder.Path, told);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(59, 0)]
    [InlineData(61, 1)]
    [InlineData(-3600, 1)]
    public void New_session_begins_after_a_pause_of_a_minute_or_if_the_clock_was_set_back(int secondsLater, int newSessions)
    {
        AnalyticsTestClient.Use("http://127.0.0.1:1");
        var now = new DateTime(2026, 12, 23, 12, 0, 0);
        BrimvaleSystem.GetLocalTime = () => now;
        Architecture.Current.GetSystem<BrimvaleSystem>().Run();
        var before = KeyValueSettings.Get("SessionIndex", 0);
        Architecture.Current.SendEvent(new ApplicationPauseEvent(true));
        now += TimeSpan.FromSeconds(secondsLater);
        Architecture.Current.SendEvent(new ApplicationPauseEvent(false));
        Assert.Equal(newSessions, KeyValueSettings.Get("SessionIndex", 0) - before);
    }

    // The server creates the tables when it receives the first event.
    List<string> ReceivedSampleEvents => Query("select name from sqlite_master where name = 'event'").Count == 0 ? []
        : Query("select v1 from event where action = 'sample' order by seq");

    static void WaitUntil(Func<bool> condition)
    {
        // Counts frames instead of seconds, so that a busy machine has more time.
        for (var framesLeft = 1000; !condition(); Thread.Sleep(20))
        {
            Assert.True(framesLeft-- > 0, "The condition isn't met.");
            Stage.Step(.02);
        }
    }

    (string[] Kept, bool Ended) Play(string name, int steps, string url)
    {
        var (said, _, hasEnded) = CrashTestProcess.Run("track", folder["player"], name, steps, url);
        // The last line may be incomplete, because the process was killed.
        return ([.. said[..(said.LastIndexOf('\n') + 1)].Split('\n', StringSplitOptions.RemoveEmptyEntries)], hasEnded);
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
