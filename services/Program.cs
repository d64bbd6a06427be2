using System.Globalization;
using Casolet.Engine;
using Casolet.Services;
using Casolet.Services.Community;
using Casolet.Services.Events;

// Runs the servers that the game uses. FOLDER contains the updates from the content build.
//   Casolet.Services beside --content FOLDER --events FILE    serves the game on the same computer
//   Casolet.Services --urls URL --content FOLDER              runs a public server
//   Casolet.Services shut-out NAME                            bans a player and deletes the player's uploads
var isLocal = args is ["beside", ..];
if (!isLocal && ServerSetup.ContainsSecrets(args))
{
    Console.Error.WriteLine(
        "Other users can see the command line. Put passwords and keys into appsettings.json or environment variables instead.");
    return 1;
}
if (args is ["shut-out", .. var words])
    return await BanCommand.Run(words);
var secret = isLocal ? new LocalServerSecret(Console.ReadLine() ?? "") : null;
var builder = secret == null ? ServerSetup.CreatePublicBuilder(args) : ServerSetup.CreateLocalBuilder(args[1..]);
var app = builder.Build();
app.Use(ServerSetup.HandleAbortedRequests);
if (secret != null)
    app.Use(new LocalServerSecretMiddleware(secret).Check);
else
    ServerSetup.UseTrustedForwardedHeaders(app);

app.MapGet("/", static () => "Casolet");
// Earlier versions of the game use "/time".
foreach (var path in (string[])["/tm", "/time"])
    app.MapGet(path, static () => (DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() / 1000.0).ToString("F3", CultureInfo.InvariantCulture));
app.MapGet("/cn", static () => "1");
app.MapGet("/privacy", static () => Results.File(Path.Combine(AppContext.BaseDirectory, "privacy.html"), "text/html; charset=utf-8"));
var content = Path.GetFullPath(app.Configuration["content"] ?? "content");
if (!isLocal && app.Configuration["content"] != null && !Directory.Exists(content))
{
    ServerLog.Write($"There is no folder {content}. Set \"Content\" to the game's folder artifacts/content/server.");
    return 1;
}
var events = app.Configuration.GetSection("events");
EventCollector? collector = null;
if (secret != null && events.Value is { } file)
    collector = new(file, secret.Text, retentionDays: 30, isLocal);
else if (events["key"] is { Length: > 0 } key && events["file"] is { } shared)
    collector = new(shared, key, events.GetValue("days", 365), isLocal);
collector?.Map(app);
var community = app.Configuration.GetSection("community");
if ((community.Value ?? community["database"]) is { Length: > 0 } town)
{
    var neighbours = Path.Combine(content, "neighbours.zip");
    if (!isLocal && !File.Exists(neighbours))
    {
        ServerLog.Write($"There is no neighbours.zip in {content}. Set \"Content\" to the game's folder artifacts/content/server.");
        return 1;
    }
    new CommunityServer(town, neighbours, isLocal, community.GetValue("newPlayersPerDay", 20)).Map(app);
}
else if (collector == null && app.Configuration["content"] == null)
{
    ServerLog.Write($"There is nothing to serve. An appsettings.json in {app.Environment.ContentRootPath} must set "
        + "a town (\"Community\": \"Database\"), an event collector (\"Events\": \"Key\" and \"File\") or \"Content\".");
    return 1;
}
new ContentUpdateServer(content).Map(app);

await app.StartAsync();
Console.WriteLine(app.Urls.First());
// The local server runs until its input pipe is closed. The system closes the pipe when the game exits, even after a crash.
await (isLocal ? Task.Run(static () => Console.In.ReadToEnd()) : app.WaitForShutdownAsync());
await app.StopAsync();
return 0;
