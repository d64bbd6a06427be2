using Microsoft.Data.Sqlite;

namespace Casolet.Services;

/// <summary>
/// An SQLite file on a player's computer. Damaged files are replaced automatically, because players can't be expected to repair them.
/// </summary>
static class LocalDatabaseFile
{
    const int SqliteError = 1, SqliteCorrupt = 11, SqliteNotADatabase = 26;

    /// <summary>Renames the file if it is damaged, so that a new one can be created.</summary>
    public static void RenameIfDamaged(string file)
    {
        if (File.Exists(file) && !IsIntact(file))
            RenameAsDamaged(file, "is damaged");
    }

    /// <summary>Opens a database. If the file is damaged or its tables have the wrong format, renames it and creates a new database.</summary>
    public static async Task<T> Open<T>(string file, Func<string, Task<T>> open)
    {
        RenameIfDamaged(file);
        try
        {
            return await open(file);
        }
        catch (SqliteException problem) when (problem.SqliteErrorCode == SqliteError)
        {
            // Close the pooled connections, which still use the unusable file.
            SqliteConnection.ClearAllPools();
            RenameAsDamaged(file, $"can't be used ({problem.Message})");
            return await open(file);
        }
    }

    static void RenameAsDamaged(string file, string problem)
    {
        ServerLog.Write($"{file} {problem}. A new file replaces it; the old one is kept as {file}.damaged");
        foreach (var part in (string[])["", "-wal", "-shm"])
            if (File.Exists(file + part))
                File.Move(file + part, $"{file}.damaged{part}", overwrite: true);
    }

    static bool IsIntact(string file)
    {
        try
        {
            using var database = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
            database.Open();
            using var check = database.CreateCommand();
            check.CommandText = "pragma integrity_check";
            return check.ExecuteScalar() is "ok";
        }
        catch (SqliteException problem) when (problem.SqliteErrorCode is SqliteCorrupt or SqliteNotADatabase)
        {
            return false;
        }
    }
}
