using System.Text.Json;
using Casolet.Services.Community;
using Casolet.Services.Events;
using Microsoft.Data.Sqlite;

namespace Casolet.Services.Tests;

/// <summary>Tests databases that are created automatically on a player's computer. They have no administrator who could repair them.</summary>
public sealed class LocalDatabaseFileTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("player");

    string Place => Path.Combine(folder.FullName, "player.db");

    public void Dispose()
    {
        SqliteConnection.ClearAllPools();
        folder.Delete(recursive: true);
    }

    [Fact]
    public async Task Damaged_local_database_is_moved_aside_and_replaced_by_a_new_one()
    {
        await Open();
        var whole = File.ReadAllBytes(Place);
        LocalDatabaseFile.RenameIfDamaged(Place);
        Assert.False(File.Exists($"{Place}.damaged"));
        // A file that is partly overwritten with zeros, a file of zeros, and a truncated file.
        foreach (var damage in (byte[][])[[.. whole[..8192], .. new byte[4096], .. whole[12288..]], new byte[5000], whole[..9000]])
        {
            File.Delete($"{Place}.damaged");
            File.WriteAllBytes(Place, damage);
            LocalDatabaseFile.RenameIfDamaged(Place);
            Assert.Equal(damage, File.ReadAllBytes($"{Place}.damaged"));
            await Open();
        }

        async Task Open()
        {
            await using (await TownDatabase.Open(Place))
                SqliteConnection.ClearAllPools();
        }
    }

    [Fact]
    public async Task Local_database_with_foreign_tables_is_moved_aside_and_replaced_by_a_new_one()
    {
        using (var database = new SqliteConnection($"Data Source={Place}"))
        {
            database.Open();
            using var make = new SqliteCommand("create table media (title text)", database);
            make.ExecuteNonQuery();
        }
        await using var town = await LocalDatabaseFile.Open(Place, TownDatabase.Open);
        Assert.Empty(await town.Ask(static step => step.Read("select hash from media", static _ => true)));
        Assert.True(File.Exists($"{Place}.damaged"));
    }

    [Fact]
    public void Analytics_events_that_are_too_old_or_dated_far_in_the_future_are_deleted()
    {
        using (var events = EventStore.Open(Place))
        {
            var now = DateTimeOffset.UtcNow;
            var times = new[] { now.AddDays(-31), now.AddDays(-29), now, now.AddDays(29), now.AddDays(31), now.AddYears(100) };
            var told = times.Select(static (time, i) => new Dictionary<string, object> { ["$seq"] = i, ["$time"] = time.ToUnixTimeSeconds() });
            events.Add(JsonSerializer.SerializeToElement(new Dictionary<string, object> { ["$uid"] = "a", ["$events"] = told }));
            events.Forget(days: 30);
        }
        using var database = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = Place }.ToString());
        database.Open();
        using var left = new SqliteCommand("select group_concat(seq, ' ') from event", database);
        Assert.Equal("1 2 3", left.ExecuteScalar());
    }
}
