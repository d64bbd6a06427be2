using System.Diagnostics;
using Npgsql;

namespace Casolet.Services.Tests;

/// <summary>A PostgreSQL server for tests. Its data is in a temporary folder. The server also stops if the test process crashes.</summary>
public sealed class PostgresServer : IDisposable
{
    const string DebianInstallFolder = "/usr/lib/postgresql";

    // Runs the database server until the script's input is closed.
    // The signal to stop is repeated, because the server ignores it while it starts.
    const string StartScript = """
        initdb -D "$0/data" -A trust -U casolet >"$0/log" && {
            postgres -D "$0/data" -k "$0" -c listen_addresses= -c max_connections=300 $1 >>"$0/log" 2>&1 &
            cat >/dev/null
            while kill -QUIT $! 2>/dev/null; do sleep .1; done
        }
        """;

    // Debian installs each version of PostgreSQL in a folder of its own.
    static readonly string executableSearchPath = string.Join(':', [
        .. Directory.Exists(DebianInstallFolder)
            ? Directory.GetDirectories(DebianInstallFolder).OrderDescending().Select(static version => $"{version}/bin")
            : [],
        Environment.GetEnvironmentVariable("PATH")]);

    readonly string folder = Directory.CreateTempSubdirectory("postgres").FullName;
    readonly Process process;
    int databaseCount;

    /// <param name="settings">Additional command line arguments for the server.</param>
    public PostgresServer(string settings = "")
    {
        // PostgreSQL refuses to run as root.
        string[] words = ["sh", "-c", StartScript, folder, settings];
        if (Environment.IsPrivilegedProcess)
        {
            Run("chown", "postgres", folder);
            words = ["runuser", "-u", "postgres", "--", .. words];
        }
        var start = new ProcessStartInfo(words[0], words[1..]) { RedirectStandardInput = true, WorkingDirectory = folder };
        start.Environment["PATH"] = executableSearchPath;
        process = Process.Start(start)!;
        while (!IsReady())
        {
            if (process.HasExited)
                throw new InvalidOperationException($"PostgreSQL doesn't start: {File.ReadAllText(Path.Combine(folder, "log"))}");
            Thread.Sleep(50);
        }
    }

    public static bool IsInstalled => executableSearchPath.Split(':').Any(static folder => File.Exists($"{folder}/postgres"));

    /// <summary>Creates an empty database and returns its connection string.</summary>
    public string NewDatabase()
    {
        var name = $"town{Interlocked.Increment(ref databaseCount)}";
        using var connection = new NpgsqlConnection(Place("postgres"));
        connection.Open();
        using var create = new NpgsqlCommand($"create database {name}", connection);
        create.ExecuteNonQuery();
        return Place(name);
    }

    public void Dispose()
    {
        process.StandardInput.Close();
        process.WaitForExit();
        Directory.Delete(folder, recursive: true);
    }

    string Place(string database) => $"Host={folder};Username=casolet;Database={database}";

    bool IsReady()
    {
        try
        {
            using var connection = new NpgsqlConnection(Place("postgres") + ";Pooling=false");
            connection.Open();
            return true;
        }
        catch (NpgsqlException)
        {
            return false;
        }
    }

    static void Run(params string[] words)
    {
        using var started = Process.Start(words[0], words[1..]);
        started.WaitForExit();
    }
}
