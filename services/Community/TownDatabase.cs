using System.Data.Common;
using Microsoft.Data.Sqlite;
using Npgsql;

namespace Casolet.Services.Community;

/// <summary>
/// The database of a town: an SQLite file, or PostgreSQL. Both run the same queries;
/// only the column types differ. Any number of programs can use it at the same time.
/// </summary>
sealed class TownDatabase(DbDataSource source, bool isSqlite) : IAsyncDisposable
{
    /// <summary>The tables and their columns. Missing columns are added to existing databases, so new columns need a default value.</summary>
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

    const string FirstPlayerNumberStatement =
        "insert into sqlite_sequence select 'player', 1000000 where not exists (select 1 from sqlite_sequence where name = 'player')";

    /// <summary>Locks the database while tables are created, because two programs can't do that at the same time. The number is arbitrary.</summary>
    const string LockStatement = "select pg_advisory_xact_lock(1715)";

    const int MaxAttempts = 5;

    /// <summary>
    /// The connection pool has one connection per processor, but at least this many. Additional connections would only slow each other down. The
    /// connection string can set a different size.
    /// </summary>
    const int MinConnections = 4;

    /// <summary>Number of statements that each connection keeps prepared. Higher than the number that this program uses.</summary>
    const int MaxPreparedStatements = 40;

    /// <param name="fileOrConnectionString">The path of an SQLite file, or the connection string of a PostgreSQL database.</param>
    public static Task<TownDatabase> Open(string fileOrConnectionString)
    {
        var isSqlite = IsFile(fileOrConnectionString);
        return Open(isSqlite ? CreateSqliteSource(fileOrConnectionString, SqliteOpenMode.ReadWriteCreate) : Shared(fileOrConnectionString), isSqlite);
    }

    /// <exception cref="DbException">The database contains no town.</exception>
    public static async Task<TownDatabase> OpenExisting(string fileOrConnectionString)
    {
        var isSqlite = IsFile(fileOrConnectionString);
        var source = isSqlite ? CreateSqliteSource(fileOrConnectionString, SqliteOpenMode.ReadWrite) : Shared(fileOrConnectionString);
        await new TownDatabase(source, isSqlite).Ask(static step => step.Read("select 1 from player limit 1", static _ => true));
        return await Open(source, isSqlite);
    }

    static async Task<TownDatabase> Open(DbDataSource source, bool isSqlite)
    {
        var database = new TownDatabase(source, isSqlite);
        try
        {
            if (isSqlite)
                await database.Ask(static step => step.Run("pragma journal_mode = wal"));
            await database.Change(static async step =>
            {
                await step.TakeLock();
                foreach (var (table, columns) in tables)
                    await step.CreateOrExtendTable(table, Array.ConvertAll(columns, column => step.IsSqlite
                        ? column.Replace("{number}", "integer primary key autoincrement").Replace("{bytes}", "blob")
                        : column.Replace("{number}", "integer generated always as identity (start with 1000001) primary key")
                            .Replace("{bytes}", "bytea")));
                await step.Run(Indexes);
                // The column "owner" may just have been added to an existing table, with the value 0. Fill it in.
                foreach (var shown in (string[])["home_picture", "outfit_picture", "atlas"])
                    await step.Run($"update media set owner = player.number from player where owner = 0 and hash = {shown}");
                if (step.IsSqlite)
                    await step.Run(FirstPlayerNumberStatement);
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

    /// <summary>Whether this is the path of a file and not a connection string. Absolute paths may contain "=".</summary>
    public static bool IsFile(string fileOrConnectionString) => Path.IsPathRooted(fileOrConnectionString) || !fileOrConnectionString.Contains('=');

    static DbDataSource CreateSqliteSource(string name, SqliteOpenMode mode) =>
        SqliteFactory.Instance.CreateDataSource(new SqliteConnectionStringBuilder { DataSource = name, Mode = mode }.ToString());

    static NpgsqlDataSource Shared(string fileOrConnectionString)
    {
        var isOnThisComputer = new NpgsqlConnectionStringBuilder(fileOrConnectionString).Host is "localhost" or "127.0.0.1" or "::1";
        var settings = new NpgsqlConnectionStringBuilder
        {
            // Encryption takes a quarter more processor time for each picture. On the same computer, use it only if the database requires it.
            SslMode = isOnThisComputer ? SslMode.Allow : SslMode.Prefer,
            MaxPoolSize = Math.Max(Environment.ProcessorCount, MinConnections),
            // For speed, prepare statements only once, and don't reset connections. They have no state that affects their next use.
            MaxAutoPrepare = MaxPreparedStatements,
            NoResetOnClose = true,
        };
        settings.ConnectionString = $"{settings};{fileOrConnectionString}";
        return NpgsqlDataSource.Create(settings);
    }

    public ValueTask DisposeAsync() => source.DisposeAsync();

    /// <summary>Runs queries without a transaction. They are repeated after a temporary error, so it must be safe to run them twice.</summary>
    public Task<T> Ask<T>(Func<Step, Task<T>> ask) => RunWithRetries(connection => ask(new(connection, null, isSqlite)));

    /// <summary>Runs changes in a transaction: if one of them fails, or the program ends, none of them takes effect.</summary>
    public Task<T> Change<T>(Func<Step, Task<T>> change) => RunWithRetries(async connection =>
    {
        await using var transaction = await connection.BeginTransactionAsync();
        var result = await change(new(connection, transaction, isSqlite));
        await transaction.CommitAsync();
        return result;
    });

    /// <summary>Repeats database operations after a temporary error, such as a conflict with another program or a restart of the database.</summary>
    async Task<T> RunWithRetries<T>(Func<DbConnection, Task<T>> work)
    {
        for (var i = 1; ; i++)
        {
            try
            {
                await using var connection = await source.OpenConnectionAsync();
                return await work(connection);
            }
            catch (DbException problem) when (problem.IsTransient && i < MaxAttempts)
            {
                await Task.Delay(Random.Shared.Next(20 * i));
            }
        }
    }

    /// <summary>Runs commands on one connection. To prevent SQL injection, external data is only passed as parameters.</summary>
    public sealed class Step(DbConnection connection, DbTransaction? transaction, bool isSqlite)
    {
        public bool IsSqlite => isSqlite;

        /// <summary>Waits until no other transaction holds the lock for creating tables, and holds it until the end of this transaction.</summary>
        public async Task TakeLock()
        {
            // SQLite needs no lock, because it only allows one writing transaction at a time.
            if (!isSqlite)
                await Run(LockStatement);
        }

        /// <summary>Creates the table, or adds missing columns to an existing one.</summary>
        public async Task CreateOrExtendTable(string table, string[] columns)
        {
            await Run($"create table if not exists {table} ({string.Join(", ", columns)})");
            HashSet<string> known;
            await using (var command = Command($"select * from {table} limit 0", []))
            await using (var reader = await command.ExecuteReaderAsync())
                known = [.. Enumerable.Range(0, reader.FieldCount).Select(reader.GetName)];
            foreach (var column in columns.Where(column => !known.Contains(column[..column.IndexOf(' ')])))
                await Run($"alter table {table} add column {column}");
        }

        /// <returns>The number of changed rows.</returns>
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
