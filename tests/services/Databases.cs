using Xunit;

namespace Casolet.Services.Tests;

/// <summary>Both databases that a town can lie in.</summary>
public sealed class Databases : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("towns=%20;").FullName;
    PostgresServer? postgres;
    int files;

    public static TheoryData<string> Kinds => ["file", "PostgreSQL"];

    /// <summary>Where a new town of this kind lies.</summary>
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
