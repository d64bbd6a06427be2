using Microsoft.Data.Sqlite;

namespace Casolet.Services;

/// <summary>An SQLite file on a player's computer. Damaged files are replaced automatically, since nobody maintains them.</summary>
static class PlayerFile
{
    const int OtherTables = 1, Damaged = 11, NoDatabase = 26;

    /// <summary>Renames the file if it is damaged, so that a new one can be created.</summary>
    public static void PutAsideIfDamaged(string file)
    {
        if (File.Exists(file) && !IsWhole(file))
            PutAside(file, "is damaged");
    }

    /// <summary>Opens the file. If its tables are unusable for this program, renames it and creates a new one.</summary>
    public static async Task<T> Open<T>(string file, Func<string, Task<T>> open)
    {
        PutAsideIfDamaged(file);
        try
        {
            return await open(file);
        }
        catch (SqliteException problem) when (problem.SqliteErrorCode == OtherTables)
        {
            // Pooled connections still refer to the old file.
            SqliteConnection.ClearAllPools();
            PutAside(file, $"can't be used ({problem.Message})");
            return await open(file);
        }
    }

    static void PutAside(string file, string problem)
    {
        Journal.Write($"{file} {problem}: it lies beside the new one now, as {file}.damaged");
        foreach (var part in (string[])["", "-wal", "-shm"])
            if (File.Exists(file + part))
                File.Move(file + part, $"{file}.damaged{part}", overwrite: true);
    }

    static bool IsWhole(string file)
    {
        try
        {
            using var database = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
            database.Open();
            using var check = database.CreateCommand();
            check.CommandText = "pragma integrity_check";
            return check.ExecuteScalar() is "ok";
        }
        catch (SqliteException problem) when (problem.SqliteErrorCode is Damaged or NoDatabase)
        {
            return false;
        }
    }
}
