using System.Collections.Concurrent;
using System.Diagnostics;
using Casolet.Art;
using Casolet.Build;
using FileStep = Casolet.Engine.FileStep;

// Casolet.Build [--sheets] [--keep]: makes all content from its sources, as far as something has changed. Runs in the repository's folder.
//   --sheets  also draws every thing in all its turns, and every furnished room, into artifacts/content/sheets
//   --keep    makes all of it anew, and leaves exactly the pictures that this takes in content/rendered: drawing takes minutes that
//             nobody else has to spend then. The last step before figures, clothes or scenes that look different are committed
const string target = "artifacts/content", made = "artifacts/made", kept = "content/rendered";
// What the code names already, though it comes later.
const string awaited = "content/awaited.txt";
string[] code = ["game", "launcher", "library"];
string[] sources = ["content", "tools", "engine", .. code];

// Nobody plays meanwhile: virus scanners may take their time.
FileStep.Patience *= 10;
var clock = Stopwatch.StartNew();
var stamp = new SourceStamp(target + "/sources", sources);
var (wantsSheets, keeps) = (args.Contains("--sheets"), args.Contains("--keep"));
if (stamp.IsCurrent && !wantsSheets && !keeps)
    return 0;

var pictures = new PictureStore(kept, "artifacts/rendered");
var workshop = new Workshop(made, kept + "/made");
var (done, all) = (0, 0);
try
{
    // Only who makes all anew asks for all pictures.
    if (keeps && Directory.Exists(made))
        FileStep.Do(() => Directory.Delete(made, recursive: true));
    // Those of contests are kept themselves, but the next card needs its guests.
    if (keeps)
        new ContestStudio(pictures).DrawGuests();
    // Takes seconds, and nothing needs it before the end.
    var names = Task.Run(() => CodeNames.Find(code).ToList());
    if (wantsSheets)
        Sheets.Draw(pictures, target + "/sheets");
    var tables = Tables.Read("content/tables");
    // What is wrong in a table is told before anything is drawn.
    var configs = Tables.Make(tables).ToList();
    var clothes = new Clothes(pictures, workshop, tables);
    var neighbours = new Neighbours(pictures, workshop, tables);
    var pages = new Pages(pictures, workshop);
    // Who is dressed from the beginning, and in what.
    List<Func<IEnumerable<Product>>> worn = [.. clothes.Work, .. pages.Figures, () => Written.Find("content")];
    // What takes longest comes first, so that nobody waits for it at the end.
    List<Func<IEnumerable<Product>>> others =
    [
        .. Sounds.Work(workshop),
        .. new PackPictures(pictures, workshop, tables).Work,
        .. pages.Work,
        .. new Contests(pictures, workshop).Work,
        .. new Stages(pictures, workshop, tables).Work,
        .. new Town(pictures, workshop).Work,
        .. neighbours.Work,
        .. new Furniture(pictures, workshop).Work,
        .. Fonts.Work("content/fonts", Tables.Texts("content/tables"), workshop),
        () => Rooms.Make(tables),
        BuiltInPictures.Make,
        People.Make,
        () => configs,
    ];
    all = worn.Count + others.Count;
    var products = Make(worn);
    // One at a time, beside all others.
    var skins = Task.Run(new Skins([.. products], tables, clothes, workshop).Make);
    products.AddRange(Make(others));
    products.AddRange(skins.Result);
    string[] missing =
    [
        .. Checks.FindMissing(tables, products), .. new Templates(products, tables).FindFaults(), .. Wishes.FindHopeless(tables),
        .. new NameChecks(products, tables).FindMissing(names.Result, awaited, File.ReadAllText(awaited)),
    ];
    if (missing.Length > 0)
        throw new AggregateException(new InvalidDataException(string.Join('\n', missing)));
    new Bundles(target).Write(products);
    neighbours.Write(target + "/server");
    Modules.Write(target);
    if (keeps)
    {
        pictures.Keep();
        workshop.Keep();
    }
    stamp.Write();
    Console.WriteLine($"{products.Count} files of content, {workshop.Made} made anew, in {clock.Elapsed.TotalSeconds:0.0} s");
    string[] missed = [.. pictures.Drawn, .. workshop.Missed];
    if (missed.Length > 0 && !keeps)
        Console.WriteLine($"Not all of this was in {kept}, and it took long to make: {string.Join(", ", missed)}. "
            + "\"dotnet run --project tools/build -- --keep\" keeps it for everybody.");
    return 0;
}
catch (Exception problem)
{
    foreach (var inner in problem is AggregateException several ? [.. several.Flatten().InnerExceptions] : (Exception[])[problem])
        Console.Error.WriteLine(Tell(inner));
    return 1;
}

// Who has written something wrong needs no names of methods.
static string Tell(Exception problem)
{
    for (var cause = problem; cause != null; cause = cause.InnerException)
        if (cause is InvalidDataException or FileNotFoundException)
            return cause.Message;
    return problem.ToString();
}

List<Product> Make(List<Func<IEnumerable<Product>>> work)
{
    var made = new ConcurrentBag<Product>();
    var litter = new Litter();
    // Who waits for another's picture must not bring in a further worker: each needs memory.
    var steps = Partitioner.Create(work, EnumerablePartitionerOptions.NoBuffering);
    Parallel.ForEach(steps, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, step =>
    {
        foreach (var product in step())
            made.Add(product);
        litter.Collect();
        var count = Interlocked.Increment(ref done);
        if (!Console.IsOutputRedirected)
            Console.Write($"\rContent: {count * 100 / all} %  ");
    });
    litter.Collect(most: 0);
    if (!Console.IsOutputRedirected)
        Console.Write("\r                \r");
    return [.. made];
}
