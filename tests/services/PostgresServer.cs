using System.Diagnostics;
using Npgsql;

namespace Casolet.Services.Tests;

/// <summary>
/// A PostgreSQL server of our own in a temporary folder, reached through a socket there. It ends with the program that started it,
/// however that ends.
/// </summary>
public sealed class PostgresServer : IDisposable
{
    const string Debian = "/usr/lib/postgresql";

    // The shell waits for the end of its input. A server that still starts doesn't hear the signal.
    const string Serve = """
        initdb -D "$0/data" -A trust -U casolet >"$0/log" && {
            postgres -D "$0/data" -k "$0" -c listen_addresses= -c max_connections=300 $1 >>"$0/log" 2>&1 &
            cat >/dev/null
            while kill -QUIT $! 2>/dev/null; do sleep .1; done
        }
        """;

    // Debian has a folder for each version.
    static readonly string programs = string.Join(':', [
        .. Directory.Exists(Debian) ? Directory.GetDirectories(Debian).OrderDescending().Select(static version => $"{version}/bin") : [],
        Environment.GetEnvironmentVariable("PATH")]);

    readonly string folder = Directory.CreateTempSubdirectory("postgres").FullName;
    readonly Process process;
    int databases;

    /// <param name="settings">More words for the server's command line.</param>
    public PostgresServer(string settings = "")
    {
        // It refuses to run as the system's owner.
        string[] words = ["sh", "-c", Serve, folder, settings];
        if (Environment.IsPrivilegedProcess)
        {
            Run("chown", "postgres", folder);
            words = ["runuser", "-u", "postgres", "--", .. words];
        }
        var start = new ProcessStartInfo(words[0], words[1..]) { RedirectStandardInput = true, WorkingDirectory = folder };
        start.Environment["PATH"] = programs;
        process = Process.Start(start)!;
        while (!IsReady())
        {
            if (process.HasExited)
                throw new InvalidOperationException($"PostgreSQL doesn't start: {File.ReadAllText(Path.Combine(folder, "log"))}");
            Thread.Sleep(50);
        }
    }

    public static bool IsInstalled => programs.Split(':').Any(static folder => File.Exists($"{folder}/postgres"));

    /// <summary>An empty database for each who asks.</summary>
    public string NewDatabase()
    {
        var name = $"town{Interlocked.Increment(ref databases)}";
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
