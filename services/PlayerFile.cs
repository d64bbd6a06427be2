using Microsoft.Data.Sqlite;

namespace Casolet.Services;

/// <summary>A database that nobody looks after.</summary>
static class PlayerFile
{
    const int Damaged = 11, NoDatabase = 26;

    /// <summary>Nothing could be stored in it any more: the next one begins anew.</summary>
    public static void PutAsideIfDamaged(string file)
    {
        if (!File.Exists(file) || IsWhole(file))
            return;
        Console.Error.WriteLine($"{file} is damaged: it lies beside the new one now, as {file}.damaged");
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
