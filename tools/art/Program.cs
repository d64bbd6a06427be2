using System.Diagnostics;
using Casolet.Art;
using Casolet.Content.Things;
using SkiaSharp;

if (args.Length == 0)
{
    Console.Error.WriteLine("""
        dotnet run --project tools/art -- NAME...    things whose name or style contains this, in all turns, to artifacts/art/NAME.png
          --rays N                                   4 for a sketch, 12 (as it is) for finished pictures
        """);
    return 1;
}

int rays = Studio.FinishedRays;
var names = new List<string>();
for (int i = 0; i < args.Length; i++)
    if (args[i] == "--rays" && i + 1 < args.Length)
        rays = int.Parse(args[++i]);
    else
        names.Add(args[i]);

var things = Catalogue.All.Where(t => names.Any(n => t.Name.Contains(n, StringComparison.OrdinalIgnoreCase) || t.Style.Equals(n, StringComparison.OrdinalIgnoreCase))).ToList();
if (things.Count == 0)
{
    Console.Error.WriteLine($"No thing is called {string.Join(" or ", names)}.");
    return 1;
}
var rows = new List<IReadOnlyList<Turn>>();
foreach (var thing in things)
{
    var clock = Stopwatch.StartNew();
    rows.Add([.. Enumerable.Range(0, thing.Round ? 1 : thing.Place == Place.Wall ? 2 : 4).Select(i => Studio.Take(thing, thing.Place == Place.Wall ? i * 3 : i, rays))]);
    Console.WriteLine($"{thing.Style}/{thing.Name}: {clock.Elapsed.TotalSeconds:0.0} s");
}
Directory.CreateDirectory("artifacts/art");
string path = $"artifacts/art/{names[0]}.png";
using var file = File.Create(path);
ContactSheet.Draw(rows).Encode(file, SKEncodedImageFormat.Png, 90);
Console.WriteLine(path);
return 0;
