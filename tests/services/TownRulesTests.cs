using System.IO.Compression;
using System.Net;
using System.Text;
using System.Text.Json;
using Casolet.Community;
using Casolet.Services.Community;
using Npgsql;

namespace Casolet.Services.Tests;

/// <summary>Tests rules of the community server that need a simulated clock or direct access to the database.</summary>
public sealed class TownRulesTests(Databases databases) : IClassFixture<Databases>
{
    sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 12, 23, 10, 5, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }

    [Fact]
    public void IPv4_callers_do_not_share_a_limit_if_the_server_also_listens_on_IPv6() =>
        Assert.Equal(IPAddress.Parse("192.0.2.1"), Callers.GetNetworkAddress(IPAddress.Parse("::ffff:192.0.2.1")));

    [Theory, MemberData(nameof(Databases.Kinds), MemberType = typeof(Databases))]
    public async Task Players_can_upload_30_times_an_hour_and_replaced_pictures_are_deleted_after_a_week(string kind)
    {
        var clock = new Clock();
        await using var database = await TownDatabase.Open(databases.New(kind));
        var town = new Town(database, clock);
        var (name, other, key) = (Sample.Name(), Sample.Name(), Sample.Key());
        var shared = await PictureAfter(name, "0");
        Assert.Equal(shared, await PictureAfter(other, "0"));
        var second = await PictureAfter(name, "1");
        for (var i = 2; i < 30; i++)
            Assert.Equal(200, await Send(name, "1"));
        Assert.Equal(429, await Send(name, "too many"));
        clock.Now += TimeSpan.FromHours(1);
        var third = await PictureAfter(name, "2");

        clock.Now += TimeSpan.FromDays(6.9);
        await town.DeleteReplacedMedia();
        Assert.Equal("xxx", await Left());
        clock.Now += TimeSpan.FromDays(.2);
        await town.DeleteReplacedMedia();
        Assert.Equal("x-x", await Left());
        await PictureAfter(other, "2");
        clock.Now += TimeSpan.FromDays(8);
        await town.DeleteReplacedMedia();
        Assert.Equal("--x", await Left());

        async Task<string> Left() => string.Concat(await Task.WhenAll(new[] { shared, second, third }
            .Select(async address => await town.Find(address[7..]) == null ? "-" : "x")));

        async Task<string> PictureAfter(string player, string content)
        {
            Assert.Equal(200, await Send(player, content));
            return (await town.FindPlayer(player))!.decorationScreenshot;
        }

        Task<int> Send(string player, string content) => Store(town, Sample.Home(player, content), CommunityContract.HashKey(key));
    }

    [Theory, MemberData(nameof(Databases.Kinds), MemberType = typeof(Databases))]
    public async Task Name_derived_from_a_key_belongs_to_its_owner_even_after_all_players_were_deleted(string kind)
    {
        await using var database = await TownDatabase.Open(databases.New(kind));
        var town = new Town(database, TimeProvider.System);
        var (owner, stranger) = (CommunityContract.HashKey(Sample.Key()), CommunityContract.HashKey(Sample.Key()));
        var (name, older) = (CommunityContract.DeriveName(owner), Sample.Name());
        for (var life = 0; life < 2; life++)
        {
            Assert.Equal((403, 200, 403), (await Send(name, stranger), await Send(name, owner), await Send(name, stranger)));
            // The name `older` belongs to the first player who uses it, because it isn't derived from a key.
            Assert.Equal((200, 403), (await Send(older, stranger), await Send(older, owner)));
            await database.Change(static step => step.Run("delete from player"));
        }

        Task<int> Send(string player, byte[] key) => Store(town, Sample.Home(player, "home"), key);
    }

    [Theory, MemberData(nameof(Databases.Kinds), MemberType = typeof(Databases))]
    public async Task Shared_picture_is_deleted_when_the_last_player_who_uses_it_is_banned(string kind)
    {
        await using var database = await TownDatabase.Open(databases.New(kind));
        var town = new Town(database, TimeProvider.System);
        foreach (var order in (int[][])[[0, 1, 2], [2, 1, 0], [1, 2, 0]])
        {
            var (names, content) = (order.Select(static _ => Sample.Name()).ToArray(), Sample.Key());
            foreach (var name in names)
                Assert.Equal(200, await Send(name, content));
            var picture = (await town.FindPlayer(names[0]))!.decorationScreenshot[7..];
            foreach (var player in order)
            {
                Assert.NotNull(await town.Find(picture));
                Assert.True(await town.Ban(names[player]));
            }
            Assert.Null(await town.Find(picture));
        }
        var stranger = Sample.Name();
        Assert.False(await town.Ban(stranger));
        Assert.Equal(403, await Send(stranger, "hello"));

        Task<int> Send(string name, string content) => Store(town, Sample.Home(name, content), CommunityContract.HashKey(name));
    }

    [Theory, MemberData(nameof(Databases.Kinds), MemberType = typeof(Databases))]
    public async Task Database_of_an_older_version_is_opened_with_all_its_data(string kind)
    {
        var place = databases.New(kind);
        var (name, other, key) = (Sample.Name(), Sample.Name(), Sample.Key());
        await using (var database = await TownDatabase.Open(place))
        {
            Assert.Equal(200, await Send(new(database, TimeProvider.System), name, "mine"));
            // Simulate an old database, which has no owner column.
            await database.Change(static async step =>
                await step.Run("drop index media_owner") + await step.Run("alter table media drop column owner"));
        }
        await using var opened = await TownDatabase.Open(place);
        var town = new Town(opened, TimeProvider.System);
        var picture = (await town.FindPlayer(name))!.decorationScreenshot[7..];
        Assert.NotNull(await town.Find(picture));
        Assert.Equal(200, await Send(town, other, "theirs"));
        await town.Ban(name);
        Assert.Null(await town.Find(picture));
        Assert.NotNull(await town.FindPlayer(other));

        Task<int> Send(Town town, string player, string content) => Store(town, Sample.Home(player, content), CommunityContract.HashKey(key));
    }

    [Fact]
    public async Task Database_query_succeeds_after_PostgreSQL_was_restarted()
    {
        var place = databases.New("PostgreSQL");
        await using var database = await TownDatabase.Open(place);
        // Close all connections on the server's side, as a restart of PostgreSQL would do. The connection pool doesn't notice this.
        await using var restart = NpgsqlDataSource.Create(place);
        await using var end = restart.CreateCommand("""
            select bool_and(pg_terminate_backend(pid, 60000)) from pg_stat_activity
            where datname = current_database() and backend_type = 'client backend' and pid <> pg_backend_pid()
            """);
        Assert.Equal(true, await end.ExecuteScalarAsync(TestContext.Current.CancellationToken));
        Assert.Null(await new Town(database, TimeProvider.System).FindPlayer(Sample.Name()));
    }

    static Task<int> Store(Town town, WebUploadGameData sent, byte[] key) =>
        town.Store(Upload.Read(Encoding.UTF8.GetBytes(CommunityContract.Write(sent))), key, static () => true);

    [Theory, MemberData(nameof(Databases.Kinds), MemberType = typeof(Databases))]
    public async Task Lists_contain_players_first_and_are_filled_up_with_neighbours_from_the_content(string kind)
    {
        var place = databases.New(kind);
        await using var database = await TownDatabase.Open(place);
        await using var elsewhere = await TownDatabase.Open(place);
        var (town, content) = (new Town(database, TimeProvider.System), Directory.CreateTempSubdirectory("content"));
        var (first, second) = (Neighbours("first", 120), Neighbours("second", 90));
        // Simulate two servers that start at the same time.
        await Task.WhenAll(town.ImportNeighbours(first), new Town(elsewhere, TimeProvider.System).ImportNeighbours(first));
        var keys = Enumerable.Range(0, 20).Select(static _ => Sample.Key()).ToArray();
        foreach (var key in keys)
        {
            Assert.Equal(200, await Store(town, Sample.Home(key[..32], "home"), CommunityContract.HashKey(key)));
            if (key != keys[^1])
                Assert.Equal(200, await Store(town, Sample.Outfit(key[..32], "outfit"), CommunityContract.HashKey(key)));
        }
        var players = keys[1..^1].Select(static key => key[..32]).Order().ToArray();
        var all = await List(100);
        Assert.Equal(100, all.Distinct().Count());
        Assert.Equal(players, all[..players.Length].Order());
        Assert.All(all[players.Length..], static name => Assert.StartsWith("neighbour-", name));
        Assert.All(await List(5), name => Assert.Contains(name, players));
        Assert.Empty(await List(0));
        Assert.Equal(players.Length + 120, (await List(500)).Length);

        Assert.Equal("first", Sample.Unpack((await town.FindPlayer("neighbour-1"))!.decorationData));
        await town.ImportNeighbours(second);
        Assert.Equal("second", Sample.Unpack((await town.FindPlayer("neighbour-1"))!.decorationData));
        Assert.Equal("home", Sample.Unpack((await town.FindPlayer(players[0]))!.decorationData));
        Assert.Equal(players.Length + 90, (await List(500)).Length);
        content.Delete(recursive: true);

        // Parses the JSON here, because the game's own parser rejects lists of more than 100 players.
        async Task<string[]> List(int size)
        {
            using var answer = JsonDocument.Parse(await new ResidentCache(elsewhere).List(size, CommunityContract.HashKey(keys[0])));
            return [.. answer.RootElement.GetProperty("data").EnumerateArray().Select(static player => player.GetProperty("deviceId").GetString()!)];
        }

        string Neighbours(string version, int count)
        {
            var file = Path.Combine(content.FullName, version);
            using var archive = ZipFile.Open(file, ZipArchiveMode.Create);
            for (var i = 0; i < count; i++)
            {
                var (sent, outfit) = (Sample.Home($"neighbour-{i}", version), Sample.Outfit($"neighbour-{i}", version));
                (sent.dressingData, sent.dressingScreenshot) = (outfit.dressingData, outfit.dressingScreenshot);
                using var writer = new StreamWriter(archive.CreateEntry($"{i}.json").Open());
                writer.Write(CommunityContract.Write(sent));
            }
            return file;
        }
    }
}
