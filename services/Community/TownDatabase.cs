using System.Data.Common;
using Microsoft.Data.Sqlite;
using Npgsql;

namespace Casolet.Services.Community;

/// <summary>
/// Where a town is kept: in a file, or in PostgreSQL. Both understand what this program asks; only their tables are made in words of their own.
/// Any number of programs may use it at the same time.
/// </summary>
sealed class TownDatabase : IAsyncDisposable
{
    /// <summary>What is added here later needs a default value: older towns get it, too.</summary>
    static readonly (string Name, string[] Columns)[] tables =
    [
        ("town", ["name text primary key", "value text not null"]),
        ("player",
        [
            "number {number}", "name text not null unique", "key_hash {bytes}", "is_shut_out boolean not null default false",
            "hour bigint not null default 0", "uploads integer not null default 0", "changed bigint not null default 0",
            "home_picture text not null default ''", "outfit_picture text not null default ''", "atlas text not null default ''",
            "home {bytes}", "outfit {bytes}",
        ]),
        ("media", ["hash text primary key", "type text not null", "owner integer not null default 0", "replaced bigint", "data {bytes} not null"]),
    ];

    const string Indexes = """
        create index if not exists player_changed on player (changed);
        create index if not exists media_owner on media (owner);
        create index if not exists media_replaced on media (replaced) where replaced is not null;
        """;

    const string FirstNumberOfFile =
        "insert into sqlite_sequence select 'player', 1000000 where not exists (select 1 from sqlite_sequence where name = 'player')";

    /// <summary>Two programs that make tables at the same time would stumble over each other. The number says nothing.</summary>
    const string Alone = "select pg_advisory_xact_lock(1715)";

    const int Tries = 5;

    /// <summary>
    /// There is one for each processor, and no fewer than this: more only get in each other's way.
    /// The connection string may name another number.
    /// </summary>
    const int FewestConnections = 4;

    /// <summary>More than this program has.</summary>
    const int MostStatements = 40;

    readonly DbDataSource source;
    readonly bool isFile;

    TownDatabase(DbDataSource source, bool isFile)
    {
        this.source = source;
        this.isFile = isFile;
    }

    /// <param name="place">The name of a file, or a connection string.</param>
    public static Task<TownDatabase> Open(string place)
    {
        var isFile = IsFile(place);
        return Open(isFile ? FileNamed(place, SqliteOpenMode.ReadWriteCreate) : Shared(place), isFile);
    }

    /// <exception cref="DbException">There is no town.</exception>
    public static async Task<TownDatabase> OpenOld(string place)
    {
        var isFile = IsFile(place);
        var source = isFile ? FileNamed(place, SqliteOpenMode.ReadWrite) : Shared(place);
        await new TownDatabase(source, isFile).Ask(static step => step.Read("select 1 from player limit 1", static _ => true));
        return await Open(source, isFile);
    }

    static async Task<TownDatabase> Open(DbDataSource source, bool isFile)
    {
        var database = new TownDatabase(source, isFile);
        try
        {
            if (isFile)
                await database.Ask(static step => step.Run("pragma journal_mode = wal"));
            await database.Change(static async step =>
            {
                await step.StandAlone();
                foreach (var (table, columns) in tables)
                    await step.Furnish(table, Array.ConvertAll(columns, column => step.IsFile
                        ? column.Replace("{number}", "integer primary key autoincrement").Replace("{bytes}", "blob")
                        : column.Replace("{number}", "integer generated always as identity (start with 1000001) primary key")
                            .Replace("{bytes}", "bytea")));
                await step.Run(Indexes);
                // The first towns didn't note whose a picture is.
                foreach (var shown in (string[])["home_picture", "outfit_picture", "atlas"])
                    await step.Run($"update media set owner = player.number from player where owner = 0 and hash = {shown}");
                if (step.IsFile)
                    await step.Run(FirstNumberOfFile);
                return true;
            });
            return database;
        }
        catch
        {
            await database.DisposeAsync();
            throw;
        }
    }

    /// <summary>Folders may have any name.</summary>
    public static bool IsFile(string place) => Path.IsPathRooted(place) || !place.Contains('=');

    static DbDataSource FileNamed(string name, SqliteOpenMode mode) =>
        SqliteFactory.Instance.CreateDataSource(new SqliteConnectionStringBuilder { DataSource = name, Mode = mode }.ToString());

    static NpgsqlDataSource Shared(string place)
    {
        var settings = new NpgsqlConnectionStringBuilder
        {
            MaxPoolSize = Math.Max(Environment.ProcessorCount, FewestConnections),
            // It plans each question once, and a connection has nothing that the next one who uses it could stumble over.
            MaxAutoPrepare = MostStatements,
            NoResetOnClose = true,
        };
        settings.ConnectionString = $"{settings};{place}";
        return NpgsqlDataSource.Create(settings);
    }

    public ValueTask DisposeAsync() => source.DisposeAsync();

    /// <summary>For what may happen twice.</summary>
    public Task<T> Ask<T>(Func<Step, Task<T>> ask) => Try(connection => ask(new(connection, null, isFile)));

    /// <summary>All of it happens, or nothing: also when it throws, and when the program ends in the middle.</summary>
    public Task<T> Change<T>(Func<Step, Task<T>> change) => Try(async connection =>
    {
        await using var transaction = await connection.BeginTransactionAsync();
        var result = await change(new(connection, transaction, isFile));
        await transaction.CommitAsync();
        return result;
    });

    /// <summary>Who is in another's way tries again, and so does who had a connection that a restart of the database has ended.</summary>
    async Task<T> Try<T>(Func<DbConnection, Task<T>> work)
    {
        for (var i = 1; ; i++)
        {
            try
            {
                await using var connection = await source.OpenConnectionAsync();
                return await work(connection);
            }
            catch (DbException problem) when (problem.IsTransient && i < Tries)
            {
                await Task.Delay(Random.Shared.Next(20 * i));
            }
        }
    }

    /// <summary>One connection, for a moment. What comes from outside is only ever a value.</summary>
    public sealed class Step(DbConnection connection, DbTransaction? transaction, bool isFile)
    {
        public bool IsFile => isFile;

        /// <summary>Waits until nobody else who asks for this is at work.</summary>
        public async Task StandAlone()
        {
            // Changes of a file do so anyhow.
            if (!isFile)
                await Run(Alone);
        }

        /// <summary>Makes the table, or adds what an older one lacks.</summary>
        public async Task Furnish(string table, string[] columns)
        {
            await Run($"create table if not exists {table} ({string.Join(", ", columns)})");
            HashSet<string> known;
            await using (var command = Command($"select * from {table} limit 0", []))
            await using (var reader = await command.ExecuteReaderAsync())
                known = [.. Enumerable.Range(0, reader.FieldCount).Select(reader.GetName)];
            foreach (var column in columns.Where(column => !known.Contains(column[..column.IndexOf(' ')])))
                await Run($"alter table {table} add column {column}");
        }

        /// <returns>How many rows have changed.</returns>
        public async Task<int> Run(string text, params (string Name, object? Value)[] values)
        {
            await using var command = Command(text, values);
            return await command.ExecuteNonQueryAsync();
        }

        public async Task<List<T>> Read<T>(string text, Func<DbDataReader, T> row, params (string Name, object? Value)[] values)
        {
            await using var command = Command(text, values);
            await using var reader = await command.ExecuteReaderAsync();
            var rows = new List<T>();
            while (await reader.ReadAsync())
                rows.Add(row(reader));
            return rows;
        }

        DbCommand Command(string text, (string Name, object? Value)[] values)
        {
            var command = connection.CreateCommand();
            (command.CommandText, command.Transaction) = (text, transaction);
            foreach (var (name, value) in values)
            {
                var parameter = command.CreateParameter();
                (parameter.ParameterName, parameter.Value) = (name, value ?? DBNull.Value);
                command.Parameters.Add(parameter);
            }
            return command;
        }
    }
}
