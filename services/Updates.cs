using System.Text.Json;
using Microsoft.Extensions.FileProviders;

namespace Casolet.Services;

/// <summary>Tells which version of the content is the newest, and hands out its files.</summary>
sealed class Updates(string folder)
{
    const int Timeout = 30;

    public void Map(WebApplication app)
    {
        app.MapGet("/kiln_up/hot-update/resource", (HttpRequest request, string bundleId, string platform, string channel, string customId) =>
            Describe($"{request.Scheme}://{request.Host}/files/", [bundleId, platform, channel, customId]));
        app.MapGet("/kiln_up/force-update/config", static () => new { data = new { optionalUpdate = 0, forceUpdate = 0, forceText = "" } });
        if (Directory.Exists(folder))
            app.UseStaticFiles(new StaticFileOptions
            {
                FileProvider = new PhysicalFileProvider(folder),
                RequestPath = "/files",
                ServeUnknownFileTypes = true,
            });
    }

    object Describe(string files, string[] program)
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
                modules = ReadModules(newest),
            },
        };
    }

    // The names come from outside: none may lead out of the folder.
    DirectoryInfo[] Find(string[] program)
    {
        if (Array.Exists(program, static name => name is "" or "." or ".." || name.AsSpan().IndexOfAny('/', '\\', ':') >= 0))
            return [];
        var place = new DirectoryInfo(Path.Combine([folder, .. program]));
        return place.Exists ? place.GetDirectories() : [];
    }

    /// <summary>The digests of the version's code modules, by file name.</summary>
    static Dictionary<string, string> ReadModules(DirectoryInfo? version)
    {
        var file = version == null ? "" : Path.Combine(version.FullName, "modules.json");
        return File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)) ?? [] : [];
    }
}
