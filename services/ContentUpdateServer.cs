using System.Text.Json;

namespace Casolet.Services;

/// <summary>Tells games which version of the content is the newest, and serves its files.</summary>
sealed class ContentUpdateServer(string folder)
{
    const int Timeout = 30;

    /// <summary>A folder only counts as a version of the game's content if it contains this file.</summary>
    const string List = "groups.zip";

    public void Map(WebApplication app)
    {
        app.MapGet("/kiln_up/hot-update/resource", (HttpRequest request, string bundleId, string platform, string channel, string customId) =>
            DescribeNewestVersion($"{request.Scheme}://{request.Host}/files/", [bundleId, platform, channel, customId]));
        app.MapGet("/kiln_up/force-update/config", static () => new { data = new { optionalUpdate = 0, forceUpdate = 0, forceText = "" } });
        app.MapGet("/files/{bundleId}/{platform}/{channel}/{customId}/{version}/{name}", Open);
    }

    IResult Open(string bundleId, string platform, string channel, string customId, string version, string name)
    {
        var found = Find([bundleId, platform, channel, customId]).FirstOrDefault(one => one.Name == version);
        return found?.GetFiles().FirstOrDefault(file => file.Name == name) is { } file
            ? Results.File(file.FullName, enableRangeProcessing: true)
            : Results.NotFound();
    }

    object DescribeNewestVersion(string files, string[] program)
    {
        var versions = Find(program);
        var newest = versions.MaxBy(static version => version.Name, StringComparer.Ordinal);
        return new
        {
            data = new
            {
                resourcesVersion = newest?.Name ?? "",
                serverUrl = files,
                timeout = Timeout,
                modules = ReadModuleDigests(newest),
            },
        };
    }

    /// <summary>
    /// Returns the folders with the versions of a program's content. Other folders are ignored, because a server may also store its settings here.
    /// </summary>
    IEnumerable<DirectoryInfo> Find(string[] program)
    {
        // These names come from the request. Reject invalid ones, and all that could lead to a file outside of the folder.
        if (Array.Exists(program, static name => name is "" or "." or ".." || name.AsSpan().IndexOfAny("/\\:\0") >= 0))
            return [];
        var place = new DirectoryInfo(Path.Combine([folder, .. program]));
        return place.Exists ? place.EnumerateDirectories().Where(static version => File.Exists(Path.Combine(version.FullName, List))) : [];
    }

    /// <summary>Returns the file name and digest of each code module in a version's folder.</summary>
    static Dictionary<string, string> ReadModuleDigests(DirectoryInfo? version)
    {
        var file = version == null ? "" : Path.Combine(version.FullName, "modules.json");
        return File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)) ?? [] : [];
    }
}
