namespace Casolet.Services.Tests;

/// <summary>Creates databases of both kinds that the community server supports: SQLite and PostgreSQL.</summary>
public sealed class Databases : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("towns=%20;").FullName;
    PostgresServer? postgres;
    int files;

    public static TheoryData<string> Kinds => ["file", "PostgreSQL"];

    /// <summary>Creates an empty database and returns its file path or connection string.</summary>
    public string New(string kind)
    {
        if (kind == "file")
            return Path.Combine(folder, $"{files++}.db");
        Assert.SkipUnless(PostgresServer.IsInstalled, "PostgreSQL isn't installed");
        return (postgres ??= new()).NewDatabase();
    }

    public void Dispose()
    {
        postgres?.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
