using System.Net.Sockets;
using System.Text;
using Casolet.Community;
using Casolet.Services.Community;
using Microsoft.AspNetCore.Http;

namespace Casolet.Services.Tests;

/// <summary>Tests the community server with two processes that share a database, including invalid uploads and killed processes.</summary>
public sealed class TownTests(Databases databases) : IClassFixture<Databases>
{
    [Theory, MemberData(nameof(Databases.Kinds), MemberType = typeof(Databases))]
    public async Task Upload_is_stored_completely_or_not_at_all_if_a_server_is_killed(string kind)
    {
        const int players = 8, uploads = 24;
        using var town = new TownServers(databases.New(kind));
        var names = Enumerable.Range(0, players).Select(static _ => Sample.Name()).ToArray();
        var keys = Enumerable.Range(0, players).Select(static _ => Sample.Key()).ToArray();
        var stored = new int[players];
        var refused = 0;
        var playing = Task.WhenAll(Enumerable.Range(0, players).Select(async player =>
        {
            for (var i = 1; i <= uploads; i++)
            {
                var content = $"{player} {i} {new string('x', Random.Shared.Next(60_000))}";
                var both = Sample.Home(names[player], content);
                var outfit = Sample.Outfit(names[player], content);
                (both.dressingData, both.dressingScreenshot, both.mainDynamicAtlas) =
                    (outfit.dressingData, outfit.dressingScreenshot, outfit.mainDynamicAtlas);
                switch (await town.Send(Random.Shared.Next(town.Count), both, keys[player], $"192.0.2.{player}"))
                {
                    case 200:
                        stored[player] = i;
                        break;
                    case 0 or 503:
                        await Task.Delay(100);
                        break;
                    default:
                        Interlocked.Increment(ref refused);
                        break;
                }
            }
        }));
        for (var i = 0; !playing.IsCompleted; i++)
        {
            await Task.Delay(Random.Shared.Next(300), TestContext.Current.CancellationToken);
            town.Restart(i % town.Count);
        }
        await playing;
        Assert.Equal(0, refused);
        for (var player = 0; player < players; player++)
        {
            var home = await town.Visit(player % town.Count, names[player]);
            if (stored[player] == 0 && home == null)
                continue;
            var content = Sample.Unpack(home!.decorationData);
            Assert.InRange(int.Parse(content.Split(' ')[1]), stored[player], uploads);
            Assert.Equal(content, Sample.Unpack(home.dressingData));
            Assert.Equal(content, Sample.Unpack(Encoding.ASCII.GetString((await town.Load(0, home.mainDynamicAtlas))!)));
            Assert.Equal(Sample.Picture(content), Convert.ToBase64String((await town.Load(1, home.decorationScreenshot))!));
            Assert.Equal(home.decorationScreenshot, home.dressingScreenshot);
        }
    }

    [Theory, MemberData(nameof(Databases.Kinds), MemberType = typeof(Databases))]
    public async Task Only_the_owner_can_change_a_home_and_banning_a_player_deletes_it(string kind)
    {
        var place = databases.New(kind);
        using var town = new TownServers(place);
        // Two players claim the same name at the same time, on different servers.
        for (var i = 0; i < 10; i++)
        {
            var (name, keys) = (Sample.Name(), new[] { Sample.Key(), Sample.Key() });
            var answers = await Task.WhenAll(keys.Select((key, server) => town.Send(server, Sample.Home(name, key), key, $"192.0.2.{i}")));
            Assert.Equal([200, 403], answers.Order());
            Assert.Equal(keys[Array.IndexOf(answers, 200)], Sample.Unpack((await town.Visit(0, name))!.decorationData));
        }

        var (owner, theirs) = (Sample.Name(), Sample.Key());
        Assert.Equal(200, await town.Send(0, Sample.Home(owner, "first"), theirs));
        var before = (await town.Visit(0, owner))!.decorationScreenshot;
        Assert.Equal(200, await town.Send(1, Sample.Home(owner, "second"), theirs));
        foreach (var key in (string?[])[Sample.Key(), null, "", theirs[1..]])
            Assert.True(await town.Send(1, Sample.Home(owner, "stolen"), key) is 400 or 403);
        var home = (await town.Visit(0, owner))!;
        Assert.Equal("second", Sample.Unpack(home.decorationData));
        Assert.NotNull(await town.Load(0, before));

        Assert.Contains(owner, town.Command("shut-out", owner));
        Assert.Null(await town.Visit(1, owner));
        Assert.Equal([null, null], [await town.Load(0, before), await town.Load(1, home.decorationScreenshot)]);
        Assert.Equal(403, await town.Send(0, Sample.Home(owner, "again"), theirs));

        // Deleting the player's row lifts the ban.
        await using var database = await TownDatabase.OpenExisting(place);
        await database.Ask(step => step.Run($"delete from player where name = '{owner}'"));
        Assert.Equal(200, await town.Send(0, Sample.Home(owner, "again"), theirs));
    }

    [Fact]
    public async Task Invalid_uploads_are_rejected_and_change_nothing()
    {
        using var town = new TownServers(databases.New("file"));
        var (name, key) = (Sample.Name(), Sample.Key());
        Assert.Equal(200, await town.Send(0, Sample.Home(name, "good"), key));
        var room = Sample.Pack(("Room1", [1]));
        var caller = 0;
        foreach (var (what, change) in new (string, Action<WebUploadGameData>)[]
        {
            ("a room that isn't there", sent => sent.decorationData = Sample.Pack(("Room7", [1]))),
            ("a path", sent => sent.decorationData = Sample.Pack(("../Room1", [1]))),
            ("two of a name", sent => sent.decorationData = Sample.Pack(("Room1", [1]), ("Room1", [2]))),
            ("a room that swells", sent => sent.decorationData = Sample.Pack(("Room1", new byte[CommunityContract.MaxRoomBytes + 1]))),
            ("no room", sent => sent.decorationData = Sample.Pack()),
            ("half an archive", sent => sent.decorationData = room[..(room.Length / 2 / 4 * 4)]),
            ("something before the archive", sent => sent.decorationData =
                Convert.ToBase64String([.. new byte[5000], .. Convert.FromBase64String(room)])),
            ("no Base64", sent => sent.decorationData = "?"),
            ("an outfit that is too long", sent => (sent.dressingData, sent.dressingScreenshot) =
                (Sample.Pack(("PlayerDressUpModel", new byte[40_000]), ("PetDressUpModel", new byte[40_000])), sent.decorationScreenshot)),
            ("an outfit without a picture", sent => sent.dressingData = Sample.Outfit(name, "x").dressingData),
            ("no picture", sent => sent.decorationScreenshot = ""),
            ("a page in place of a picture", sent => sent.decorationScreenshot = Convert.ToBase64String("<script>"u8)),
            ("half a picture", sent => sent.decorationScreenshot = sent.decorationScreenshot[..40]),
            ("a picture that is too wide", sent => sent.decorationScreenshot = Sample.Picture("", CommunityContract.MaxImageWidth + 1)),
            ("a picture that is too long", sent => sent.decorationScreenshot = Sample.Picture(new string('x', CommunityContract.MaxImageBytes))),
            ("nothing", sent => sent.decorationData = ""),
            ("a neighbour's name", static sent => sent.deviceId = "neighbour-baker-1"),
        })
        {
            var sent = Sample.Home(name, "bad");
            change(sent);
            Assert.Equal((what, 400), (what, await town.Send(0, sent, key, $"192.0.2.{caller++}")));
        }
        foreach (var body in (string[])["", "null", "[]", "{\"deviceId\":null}", "{\"deviceId\":", new string('[', 10_000)])
            Assert.Equal(400, await town.Send(0, body, key, $"192.0.2.{caller++}"));
        Assert.Equal(400, await town.Send(0, new string(' ', CommunityContract.MaxUploadBytes) + "{}", key));
        Assert.Equal("good", Sample.Unpack((await town.Visit(0, name))!.decorationData));
        Assert.Null(await town.Visit(0, "neighbour-baker-1"));
    }

    [Fact]
    public async Task Upload_limits_count_the_received_bytes_instead_of_the_announced_length()
    {
        using var town = new TownServers(databases.New("file"));
        var slow = Enumerable.Range(0, 20).Select(_ => town.Begin(0, CommunityContract.MaxUploadBytes, Sample.Key())).ToArray();
        Assert.Equal(200, await town.Send(0, Sample.Home(Sample.Name(), "home"), Sample.Key()));
        foreach (var connection in slow)
            connection.Dispose();

        var arrivals = new UploadReceiver(maxBytesPerDay: 3000);
        foreach (var (length, caller, status) in new[] { (1000, 1, 200), (2000, 1, 200), (1, 1, 429), (3000, 2, 200) })
            Assert.Equal(status, await Send(length, (byte)caller));

        Task<int> Send(int length, byte caller)
        {
            var context = new DefaultHttpContext
            {
                Connection = { RemoteIpAddress = new([192, 0, 2, caller]) },
                Request = { ContentLength = 1 << 20, Body = new MemoryStream(new byte[length]) },
            };
            return arrivals.Take(context, text => Task.FromResult(text.Length == length ? 200 : 0));
        }
    }

    [Fact]
    public void Caller_with_too_many_unfinished_uploads_loses_some_and_others_lose_none()
    {
        using var town = new TownServers(databases.New("file"));
        var body = CommunityContract.Write(Sample.Home(Sample.Name(), "home"));
        using var slow = town.Begin(0, TownServers.SpacesBeforeBody.Length + body.Length, Sample.Key(), "192.0.2.2");
        var hostile = Enumerable.Range(0, 20).Select(_ => town.Begin(0, CommunityContract.MaxUploadBytes, Sample.Key())).ToArray();
        // Wait until the server closes any of these connections. Which one depends on the order in which it has accepted them.
        var closed = hostile.Select(static connection => connection.Client).ToList();
        Socket.Select(closed, null, null, TimeSpan.FromMinutes(1));
        Assert.NotEmpty(closed);
        slow.GetStream().Write(Encoding.UTF8.GetBytes(body));
        var answer = new byte[100];
        var length = slow.GetStream().Read(answer);
        Assert.StartsWith("HTTP/1.1 200", Encoding.ASCII.GetString(answer, 0, length));
        foreach (var connection in hostile)
            connection.Dispose();
    }

    [Fact]
    public async Task Upload_leaves_no_temporary_file_behind_if_the_server_is_killed()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "the system deletes it");
        var context = new DefaultHttpContext { Request = { Body = new MemoryStream(new byte[100]) } };
        var status = await new UploadReceiver(maxBytesPerDay: 100).Take(context, static text => Task.FromResult(File.Exists(text.Name) ? 500 : 200));
        Assert.Equal(200, status);
    }

    [Theory, InlineData("127.0.0.1"), InlineData("")]
    public async Task New_players_are_limited_per_address_and_only_a_trusted_proxy_can_forward_addresses(string proxy)
    {
        using var town = new TownServers(databases.New("file"), proxy: proxy);
        for (var i = 0; i < 20; i++)
            Assert.Equal(200, await MoveIn("2001:db8:1:2::1"));
        // The addresses 2001:db8:1:2::1 and 2001:db8:1:2::2 share one limit, because they belong to the same network.
        Assert.Equal((429, proxy.Length > 0 ? 200 : 429), (await MoveIn("2001:db8:1:2::2"), await MoveIn("198.51.100.1")));

        Task<int> MoveIn(string caller) => town.Send(0, Sample.Home(Sample.Name(), "home"), Sample.Key(), caller);
    }

    [Fact]
    public void Server_does_not_start_without_the_file_of_neighbours()
    {
        using var town = new TownServers(databases.New("file"));
        Assert.False(town.CanStart("--content", "GAME/artifacts/content/server"));
    }

    /// <summary>The file neighbours.zip is in the folder of the updates that players download, but it is only for the server.</summary>
    [Fact]
    public async Task File_of_neighbours_cannot_be_downloaded()
    {
        using var town = new TownServers(databases.New("file"));
        Assert.Null(await town.Load(0, "/files/neighbours.zip"));
    }

    [Fact]
    public void Server_does_not_start_if_it_has_neither_a_database_nor_files_to_serve()
    {
        using var updates = new TownServers("");
        Assert.False(updates.CanStart());
    }
}
