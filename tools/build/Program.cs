using System.Collections.Concurrent;
using System.Diagnostics;
using Casolet.Art;
using Casolet.Build;

// Casolet.Build [--sheets]: makes all content from its sources, as far as something has changed. Runs in the repository's folder.
//   --sheets  also draws every thing in all its turns, and every furnished room, into artifacts/content/sheets
const string target = "artifacts/content";
// What the code names already, though it comes later.
const string awaited = "content/awaited.txt";
string[] code = ["game", "launcher", "library"];
string[] sources = ["content", "tools", "engine", .. code];

var clock = Stopwatch.StartNew();
var stamp = new SourceStamp(target + "/sources", sources);
var wantsSheets = args.Contains("--sheets");
if (stamp.IsCurrent && !wantsSheets)
    return 0;

var pictures = new PictureStore("content/rendered", "artifacts/rendered");
var workshop = new Workshop("artifacts/made");
try
{
    if (wantsSheets)
        Sheets.Draw(pictures, target + "/sheets");
    var tables = Tables.Read("content/tables");
    var clothes = new Clothes(pictures, workshop, tables);
    var neighbours = new Neighbours(pictures, workshop, tables);
    var products = Make(
    [
        .. Sounds.Work(workshop),
        .. Fonts.Work("content/fonts", Tables.Texts("content/tables"), workshop),
        .. new Pages(pictures, workshop).Work,
        .. new Furniture(pictures, workshop).Work,
        .. clothes.Work,
        .. new Stages(pictures, workshop, tables).Work,
        .. new PackPictures(pictures, workshop, tables).Work,
        .. new Town(pictures, workshop).Work,
        .. neighbours.Work,
        .. new Contests(pictures, workshop).Work,
        () => Rooms.Make(tables),
        BuiltInPictures.Make,
        People.Make,
        () => Tables.Make(tables),
        () => Written.Find("content"),
    ]);
    products.AddRange(new Skins([.. products], tables, clothes, workshop).Make());
    string[] missing =
    [
        .. Checks.FindMissing(tables, products), .. new Templates(products, tables).FindFaults(), .. Wishes.FindHopeless(tables),
        .. new NameChecks(products, tables).FindMissing(CodeNames.Find(code), awaited, File.ReadAllText(awaited)),
    ];
    if (missing.Length > 0)
        throw new AggregateException(new InvalidDataException(string.Join('\n', missing)));
    new Bundles(target).Write(products);
    neighbours.Write(target + "/server");
    Modules.Write(target);
    stamp.Write();
    Console.WriteLine($"{products.Count} files of content, {workshop.Made} made anew, in {clock.Elapsed.TotalSeconds:0.0} s");
    return 0;
}
catch (AggregateException problem)
{
    foreach (var inner in problem.Flatten().InnerExceptions)
        Console.Error.WriteLine(inner is InvalidDataException or FileNotFoundException ? inner.Message : inner.ToString());
    return 1;
}

List<Product> Make(List<Func<IEnumerable<Product>>> work)
{
    var made = new ConcurrentBag<Product>();
    var litter = new Litter();
    var done = 0;
    // Who waits for another's picture must not bring in a further worker: each needs memory.
    Parallel.ForEach(Partitioner.Create(work, EnumerablePartitionerOptions.NoBuffering), new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, step =>
    {
        foreach (var product in step())
            made.Add(product);
        litter.Collect();
        var count = Interlocked.Increment(ref done);
        if (!Console.IsOutputRedirected)
            Console.Write($"\rContent: {count * 100 / work.Count} %  ");
    });
    litter.Collect(most: 0);
    if (!Console.IsOutputRedirected)
        Console.Write("\r                \r");
    return [.. made];
}
