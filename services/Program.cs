using System.Globalization;
using Casolet.Services;

// Casolet.Services ADDRESS FOLDER: what the game asks of servers, on this computer alone.
//   ADDRESS  http://127.0.0.1:PORT
//   FOLDER   the content that it offers, as the content build lays it out
// It says "ready" when it listens, and ends when whoever has started it closes its input.
if (args is not [var address, var folder])
{
    Console.Error.WriteLine("usage: Casolet.Services ADDRESS FOLDER");
    return 2;
}

var builder = WebApplication.CreateSlimBuilder();
builder.Logging.ClearProviders();
var app = builder.Build();
app.Urls.Add(address);

app.MapGet("/", static () => "Casolet");
app.MapGet("/time", static () => (DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() / 1000.0).ToString("F3", CultureInfo.InvariantCulture));
app.MapGet("/cn", static () => "1");
app.MapGet("/privacy", static () => Results.Content(Pages.Privacy, "text/html; charset=utf-8"));
new Updates(Path.GetFullPath(folder)).Map(app);

await app.StartAsync();
Console.WriteLine("ready");
await Task.Run(static () => Console.In.ReadToEnd());
await app.StopAsync();
return 0;
