using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Casolet.Community;
using Casolet.Services.Tests;
using Npgsql;
using NpgsqlTypes;

namespace Casolet.Benchmarks.Community;

/// <summary>
/// Load test of a town with many players, on two servers and PostgreSQL, with several
/// thousand requests per second. Runs for ten seconds, on this computer only.
/// </summary>
sealed class TownLoadTest : IBenchmark
{
    const int MaxRequests = 50_000, Seconds = 10;

    /// <summary>Duration of the ramp-up, in seconds. Requests in this time aren't counted, because no real town starts under full load.</summary>
    const int RampUpSeconds = 2;

    /// <summary>Numbers of different pictures and texture atlases. More of them would only measure the disk.</summary>
    const int Pictures = 2000, Atlases = 100;

    /// <summary>Average sizes of real uploads.</summary>
    const int PictureBytes = 100_000, AtlasBytes = 550_000, HomeBytes = 4000, OutfitBytes = 700;

    const string Copy = "copy player (name, key_hash, changed, home_picture, outfit_picture, atlas, home, outfit) from stdin (format binary)";

    /// <summary>The kinds of requests, and their shares in percent. Each visit loads a home and the atlas of its owner's outfit.</summary>
    static readonly (string Name, int Share)[] kinds = [("lists", 10), ("pictures", 53), ("homes", 17), ("atlases", 17), ("uploads", 3)];

    /// <param name="arguments">Number of players, requests per second, and optionally a single kind of request.</param>
    public void Run(string[] arguments)
    {
        var players = arguments.Length > 0 ? int.Parse(arguments[0]) : 100_000;
        var rate = Math.Min(arguments.Length > 1 ? int.Parse(arguments[1]) : 3000, MaxRequests / Seconds);
        var only = arguments.ElementAtOrDefault(2);
        using var postgres = new PostgresServer("-c shared_buffers=1GB");
        var place = postgres.NewDatabase();
        // The servers create the tables before they answer the first request.
        using (var first = new TownServers(place))
            first.List(0, 0).Wait();
        Fill(place, players);
        using var town = new TownServers(place);
        using var client = new HttpClient(new SocketsHttpHandler { MaxConnectionsPerServer = 256 });
        // Warm up: the first requests compile code and read the lists from the database.
        foreach (var address in town.Addresses)
            for (var i = 0; i < 300; i++)
                Ask(client, address, RequestKindOf(i), i, players).Wait();
        var times = kinds.ToDictionary(static kind => kind.Name, static _ => new ConcurrentBag<double>());
        var failed = 0;
        var clock = Stopwatch.StartNew();
        var asked = new List<Task>();
        var (early, all) = (rate * RampUpSeconds / 2, rate * (Seconds - RampUpSeconds / 2));
        var computed = Work.Now;
        for (var i = 0; i < all; i++)
        {
            if (i == early)
                computed = Work.Now;
            // Times are measured from the planned start of a request. Otherwise slow answers would delay the next requests and hide the problem.
            var begin = i < early ? Math.Sqrt(2.0 * RampUpSeconds * i / rate) : RampUpSeconds + (double)(i - early) / rate;
            while (clock.Elapsed.TotalSeconds < begin)
                Thread.Sleep(1);
            asked.Add(Measure(i, begin));
        }
        var sent = clock.Elapsed.TotalSeconds - RampUpSeconds;
        Task.WaitAll(asked);
        var counted = all - early;
        var (servers, database, load) = Work.Now - computed;
        Console.WriteLine($"{players} players, {counted / sent:0} requests per second, "
            + $"all answered after {clock.Elapsed.TotalSeconds:0.0} s, {failed} failed");
        Console.WriteLine($"CPU time per request: {servers / counted:0.000} ms in the servers, {database / counted:0.000} ms in PostgreSQL, "
            + $"{load / counted:0.000} ms in the clients");
        double[] together = [.. times.Values.SelectMany(static list => list).Order()];
        foreach (var (name, list) in times.Select(static kind => (kind.Key, kind.Value.Order().ToArray())).Append(("all", together)))
            if (list.Length > 0)
                Console.WriteLine($"{name}: {list[list.Length / 2]:0.0} ms median, "
                    + $"99 % within {list[list.Length * 99 / 100]:0} ms, slowest {list[^1]:0} ms");

        async Task Measure(int number, double begin)
        {
            await Task.Yield();
            var kind = only ?? RequestKindOf(number);
            if (!await Ask(client, town.Addresses[number % town.Count], kind, number, players))
                Interlocked.Increment(ref failed);
            if (number >= early)
                times[kind].Add((clock.Elapsed.TotalSeconds - begin) * 1000);
        }
    }

    static string RequestKindOf(int number)
    {
        // Mixes the kinds of requests according to their shares. The order is the same in each run.
        var share = number * 37 % 100;
        return kinds.First(kind => (share -= kind.Share) < 0).Name;
    }

    static async Task<bool> Ask(HttpClient client, string address, string kind, int number, int players)
    {
        var someone = Random.Shared.Next(players);
        using var request = kind switch
        {
            "lists" => new HttpRequestMessage(HttpMethod.Get, $"{address}/api/getRandomPostList?size=100"),
            "pictures" => new(HttpMethod.Get, $"{address}/media/{HashOf(someone % Pictures)}"),
            "atlases" => new(HttpMethod.Get, $"{address}/media/{HashOf(Pictures + someone % Atlases)}"),
            "homes" => new(HttpMethod.Get, $"{address}/api/getPostsByDeviceId?deviceId={NameOf(someone)}&postId=&accountId="),
            _ => new(HttpMethod.Post, $"{address}/api/uploadData") { Content = new StringContent(Upload(someone)) },
        };
        request.Headers.Add(CommunityContract.KeyHeader, KeyOf(someone));
        request.Headers.Add("X-Forwarded-For", $"10.{number >> 16 & 255}.{number >> 8 & 255}.{number & 255}");
        try
        {
            using var answer = await client.SendAsync(request);
            return answer.IsSuccessStatusCode && (await answer.Content.ReadAsByteArrayAsync()).Length >= 0;
        }
        catch (Exception problem) when (problem is HttpRequestException or SocketException)
        {
            return false;
        }
    }

    static void Fill(string place, int players)
    {
        using var connection = new NpgsqlConnection(place);
        connection.Open();
        using (var pictures = connection.BeginBinaryImport("copy media (hash, type, data, owner) from stdin (format binary)"))
        {
            for (var i = 0; i < Pictures; i++)
                pictures.WriteRow(HashOf(i), "image/jpeg", RandomNumberGenerator.GetBytes(PictureBytes), 1);
            for (var i = 0; i < Atlases; i++)
                pictures.WriteRow(HashOf(Pictures + i), "text/plain", RandomNumberGenerator.GetBytes(AtlasBytes), 1);
            pictures.Complete();
        }
        var (home, outfit) = (RandomNumberGenerator.GetBytes(HomeBytes), RandomNumberGenerator.GetBytes(OutfitBytes));
        using (var people = connection.BeginBinaryImport(Copy))
        {
            for (var i = 0; i < players; i++)
            {
                people.StartRow();
                people.Write(NameOf(i));
                people.Write(SHA256.HashData(Encoding.UTF8.GetBytes(KeyOf(i))));
                people.Write(1L, NpgsqlDbType.Bigint);
                people.Write(HashOf(i % Pictures));
                people.Write(HashOf((i + 1) % Pictures));
                people.Write(HashOf(Pictures + i % Atlases));
                people.Write(home);
                people.Write(outfit);
            }
            people.Complete();
        }
        // Do the maintenance after the import now, so that it doesn't affect the measurement.
        foreach (var chore in (string[])["vacuum analyze", "checkpoint"])
            using (var command = new NpgsqlCommand(chore, connection))
                command.ExecuteNonQuery();
    }

    static string NameOf(int player) => GetHexHash(player, "name")[..CommunityContract.NameLength];

    static string KeyOf(int player) => GetHexHash(player, "key");

    static string HashOf(int picture) => GetHexHash(picture, "picture");

    static string GetHexHash(int number, string of) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{of} {number}")));

    static string Upload(int player) => CommunityContract.Write(new WebUploadGameData
    {
        deviceId = NameOf(player),
        decorationData = new WebDataSystem().EncryptData(new Dictionary<string, byte[]> { ["Room1"] = RandomNumberGenerator.GetBytes(HomeBytes) }),
        decorationScreenshot = Convert.ToBase64String(
            [0xFF, 0xD8, 0xFF, 0xC0, 0, 11, 8, 2, 0x80, 2, 0x80, 3, .. RandomNumberGenerator.GetBytes(PictureBytes), 0xFF, 0xD9]),
    });

    /// <summary>Processor time in milliseconds, which is independent of other work on the machine.</summary>
    readonly record struct Work(double Servers, double Database, double Load)
    {
        /// <summary>The processor time of this program and of all processes that it has started.</summary>
        public static Work Now
        {
            get
            {
                var work = new Work(0, 0, Environment.CpuUsage.TotalTime.TotalMilliseconds);
                var others = Process.GetProcesses().Select(static process => (Process: process, Parent: ParentOf(process.Id))).ToList();
                var ours = new HashSet<int> { Environment.ProcessId };
                while (others.Find(one => ours.Contains(one.Parent) && !ours.Contains(one.Process.Id)).Process is { } started)
                {
                    ours.Add(started.Id);
                    var time = started.TotalProcessorTime.TotalMilliseconds;
                    work = started.ProcessName == "dotnet"
                        ? work with { Servers = work.Servers + time }
                        : work with { Database = work.Database + time };
                }
                return work;
            }
        }

        public static Work operator -(Work one, Work other) => new(one.Servers - other.Servers, one.Database - other.Database, one.Load - other.Load);

        static int ParentOf(int process)
        {
            try
            {
                return int.Parse(File.ReadAllText($"/proc/{process}/stat").Split(") ")[^1].Split(' ')[1]);
            }
            catch (IOException)
            {
                return 0;
            }
        }
    }
}
