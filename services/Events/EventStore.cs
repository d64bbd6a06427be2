/*
 * Keeps events and one row per player in a single SQLite file behind one shared connection. Open
 * checks the file, then the constructor connects and creates missing tables. Add, AddDevice and
 * Forget each hold the lock for their whole operation, so their statements never interleave. Add
 * turns a JSON batch into event rows and passes the earliest and latest time to AddPlayer, which
 * AddDevice also uses. Errors in the JSON or the database reach the caller as exceptions.
 */
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Casolet.Services.Events;

/// <summary>Stores analytics events in an SQLite database, which any SQLite tool can open.</summary>
sealed class EventStore : IDisposable
{
    /// <summary>
    /// The key (uid, seq, time) is what makes a resent event a duplicate. Existing tables aren't
    /// altered, and Add inserts without naming columns, so the order here must match the columns
    /// array, with uid before it and more after it.
    /// </summary>
    const string Tables = """
        create table if not exists event (uid text, seq integer, time integer, action text, scene text, level integer,
            app_version text, res_version text, v1 text, v2 text, v3 text, v4 text, v5 text, v6 text, v7 text, v8 text, v9 text,
            more text, primary key (uid, seq, time)) without rowid;
        create index if not exists event_time on event (time);
        create table if not exists player (uid text primary key, client text, timezone text, first integer, last integer, device text) without rowid;
        """;

    // The fields of an event, in the order of the table's columns.
    static readonly string[] columns =
        ["$seq", "$time", "$action", "scene", "level", "$app_version", "res_version", "v1", "v2", "v3", "v4", "v5", "v6", "v7", "v8", "v9"];

    /// <summary>
    /// Guards the connection, which isn't thread-safe. AddPlayer doesn't take the lock itself but
    /// relies on its callers holding it.
    /// </summary>
    readonly Lock access = new();
    readonly SqliteConnection database;

    EventStore(string file)
    {
        database = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            database.Open();
            // Write each transaction to the disk before it ends, because the game deletes its events when they are reported as stored.
            Run("pragma journal_mode = wal; pragma synchronous = full;");
            Run(Tables);
        }
        catch
        {
            // The caller gets no object to dispose if the constructor throws, so the connection
            // must be closed here.
            database.Dispose();
            throw;
        }
    }

    public static EventStore Open(string file)
    {
        // Must come before connecting, because a damaged file is moved away and the connection
        // then creates a new one.
        LocalDatabaseFile.RenameIfDamaged(file);
        return new EventStore(file);
    }

    public void Dispose() => database.Dispose();

    /// <summary>Stores all given events, or none if any is invalid. Events that are already stored are ignored.</summary>
    public void Add(JsonElement batch)
    {
        lock (access)
        {
            // Must begin before the commands are created, because they take over the connection's
            // current transaction. An exception before Commit disposes it, which rolls back the
            // whole batch.
            using var step = database.BeginTransaction();
            var uid = batch.GetProperty("$uid").GetString()!;
            var marks = string.Join(", ", columns.Select(static (_, i) => $"$c{i}"));
            using var add = Command($"insert or ignore into event values ($uid, {marks}, $more)");
            add.Parameters.AddWithValue("$uid", uid);
            var cells = columns.Select((_, i) => add.Parameters.Add($"$c{i}", SqliteType.Text)).ToArray();
            var more = add.Parameters.Add("$more", SqliteType.Text);
            var times = new List<long>();
            foreach (var analyticsEvent in batch.GetProperty("$events").EnumerateArray())
            {
                for (var i = 0; i < cells.Length; i++)
                    cells[i].Value = analyticsEvent.TryGetProperty(columns[i], out var value) ? ConvertValue(value) : DBNull.Value;
                more.Value = SerializeFieldsWithoutColumn(analyticsEvent);
                add.ExecuteNonQuery();
                // Throws if the time is missing or not an integer, which undoes the rows inserted
                // so far.
                times.Add(analyticsEvent.GetProperty("$time").GetInt64());
            }
            // Min and Max would throw on an empty list, so a batch without events succeeds without
            // touching the player.
            if (times.Count > 0)
                AddPlayer(uid, ("client", Text(batch, "$client")), ("timezone", Text(batch, "$timezone")),
                    ("first", times.Min()), ("last", times.Max()));
            step.Commit();
        }
    }

    public void AddDevice(string uid, string device)
    {
        lock (access)
            AddPlayer(uid, ("device", device));
    }

    /// <summary>
    /// Deletes events whose date is more than the given number of days in the past or in the future. Those in the near future are kept,
    /// because this computer's clock can be slow until it is synchronized.
    /// </summary>
    public void Forget(int days)
    {
        lock (access)
        {
            using var forget = Command("delete from event where time < $start or time > $end");
            forget.Parameters.AddWithValue("$start", DateTimeOffset.UtcNow.AddDays(-days).ToUnixTimeSeconds());
            forget.Parameters.AddWithValue("$end", DateTimeOffset.UtcNow.AddDays(days).ToUnixTimeSeconds());
            forget.ExecuteNonQuery();
        }
    }

    /// <summary>
    /// Inserts the player or updates only the given columns, so that Add and AddDevice can run in
    /// either order. Column names become part of the SQL text and must be constants from this
    /// class, never input.
    /// </summary>
    void AddPlayer(string uid, params ReadOnlySpan<(string Column, object Value)> known)
    {
        var names = new List<string>();
        using var add = Command("");
        add.Parameters.AddWithValue("$uid", uid);
        foreach (var (column, value) in known)
        {
            names.Add(column);
            add.Parameters.AddWithValue("$" + column, value);
        }
        // The times only widen the range: with 500 stored as first, a batch starting at 300 sets
        // 300, and one starting at 700 keeps 500. A row created by AddDevice has null there, and
        // SQLite's min and max return null if any argument is null, hence ifnull.
        var changes = names.Select(static name => name switch
        {
            "first" => "first = min(ifnull(first, $first), $first)",
            "last" => "last = max(ifnull(last, $last), $last)",
            _ => $"{name} = ${name}",
        });
        add.CommandText = $"insert into player (uid, {string.Join(", ", names)}) values ($uid, ${string.Join(", $", names)}) "
            + $"on conflict (uid) do update set {string.Join(", ", changes)}";
        add.ExecuteNonQuery();
    }

    /// <summary>
    /// Whole numbers such as 5 become long and 5.5 becomes double. Other kinds, including true,
    /// null and objects, are kept as their JSON text.
    /// </summary>
    static object ConvertValue(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Number => value.TryGetInt64(out var whole) ? whole : value.GetDouble(),
        JsonValueKind.String => value.GetString()!,
        _ => value.GetRawText(),
    };

    /// <summary>
    /// Keeps fields without a column of their own, so {"$seq": 1, "x": 2} yields {"x":2}. A
    /// repeated name among them makes ToDictionary throw, which rejects the batch.
    /// </summary>
    static object SerializeFieldsWithoutColumn(JsonElement analyticsEvent)
    {
        var rest = analyticsEvent.EnumerateObject().Where(static member => !columns.Contains(member.Name))
            .ToDictionary(static member => member.Name, static member => member.Value);
        return rest.Count == 0 ? DBNull.Value : JsonSerializer.Serialize(rest);
    }

    static string Text(JsonElement batch, string name) => batch.TryGetProperty(name, out var value) ? $"{value}" : "";

    SqliteCommand Command(string text)
    {
        var command = database.CreateCommand();
        command.CommandText = text;
        return command;
    }

    void Run(string text)
    {
        using var command = Command(text);
        command.ExecuteNonQuery();
    }
}
