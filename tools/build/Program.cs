using System.Collections.Concurrent;
using System.Diagnostics;
using Casolet.Art;
using Casolet.Build;
using FileRetry = Casolet.Engine.FileRetry;

// Casolet.Build builds all content whose sources have changed. Run it in the repository's folder.
//   --keep  stores pictures in content/rendered. Use this before you commit changed drawings.
const string target = "artifacts/content", updates = "artifacts/updates", made = "artifacts/made", kept = "content/rendered";
string[] code = ["game", "launcher", "library"];
string[] sources = ["content", "tools", "engine", .. code];

// During a build, it's acceptable to wait longer for files that a virus scanner blocks.
FileRetry.Timeout *= 10;
// Two builds at once would write the same files, for example when ./play starts during the first build in an IDE.
using var turn = WaitForTurn("artifacts/building");
var clock = Stopwatch.StartNew();
var stamp = new SourceFingerprint(target + "/sources", sources, target, updates);
var keeps = args.Contains("--keep");
if (stamp.IsCurrent && !keeps)
    return 0;

var pictures = new PictureStore(kept, "artifacts/drafts");
var cache = new BuildCache(made, kept + "/made");
var (done, all) = (0, 0);
try
{
    // Delete the build results, so that all steps run again and report which pictures they use.
    if (keeps && Directory.Exists(made))
        FileRetry.Do(() => Directory.Delete(made, recursive: true));
    // Mark the pictures of contest characters as used, so that they aren't deleted.
    if (keeps)
        new ContestRenderer(pictures).RequestGuests();
    // Searching the game's code takes seconds, so the search runs on a background thread.
    var names = Task.Run(() => CodeLiterals.Find(code).ToList());
    var tables = Tables.Read("content/tables");
    // Report errors in the tables before drawing anything.
    var configs = Tables.Make(tables).ToList();
    var clothes = new Clothes(pictures, cache, tables);
    var neighbours = new Neighbours(pictures, cache, tables);
    var pages = new Pages(pictures, cache);
    // Run these steps before all others, because the textures of dressed characters need their files.
    List<Func<IEnumerable<BuiltFile>>> worn = [.. clothes.Work, .. pages.FigureBuildSteps, () => UnprocessedFiles.Find("content")];
    // The slowest steps come first, so that the build doesn't wait for a single one at the end.
    List<Func<IEnumerable<BuiltFile>>> others =
    [
        .. Sounds.Work(cache),
        .. new StorePackPictures(pictures, cache, tables).Work,
        .. pages.Work,
        .. new Contests(pictures, cache).Work,
        .. new DressUpBackgrounds(pictures, cache, tables).Work,
        .. new Town(pictures, cache).Work,
        .. neighbours.Work,
        .. new Furniture(pictures, cache).Work,
        .. Fonts.Work("content/fonts", Tables.Texts("content/tables"), cache),
        () => Rooms.Make(tables),
        BuiltInPictures.Make,
        CharacterTemplates.Make,
        () => configs,
    ];
    all = worn.Count + others.Count;
    var products = Make(worn);
    // Create the default skins in the background, while all other steps run.
    var skins = Task.Run(new DefaultSkinBaker([.. products], tables, clothes, cache).Make);
    products.AddRange(Make(others));
    products.AddRange(skins.Result);
    string[] missing =
    [
        .. TableReferenceChecks.FindMissing(tables, products), .. new TemplateChecks(products, tables).FindFaults(),
        .. new NameChecks(products, tables).FindMissing(names.Result),
    ];
    if (missing.Length > 0)
        throw new AggregateException(new InvalidDataException(string.Join('\n', missing)));
    var engineVersion = EngineVersion.Get(CodeModules.Game, products, CodeLiterals.Find("engine", "launcher", "library"));
    new Bundles(target, updates, engineVersion).Write([.. products, .. CodeModules.Write(target)]);
#if DEBUG
    // Updates contain the game's code, which must be optimized for players. ./play creates this folder again.
    FileRetry.Do(() => Directory.Delete(updates, recursive: true));
#endif
    neighbours.Write(target + "/server");
    if (keeps)
    {
        pictures.KeepOnlyRequestedPictures();
        cache.Keep();
    }
    stamp.Write();
    Console.WriteLine($"{products.Count} content files ({cache.CreatedCount} rebuilt) in {clock.Elapsed.TotalSeconds:0.0} s");
    ReportMissingResults();
    return 0;
}
catch (Exception problem)
{
    // The next build finds these results in artifacts, so it wouldn't report them.
    ReportMissingResults();
    foreach (var inner in problem is AggregateException several ? [.. several.Flatten().InnerExceptions] : (Exception[])[problem])
        Console.Error.WriteLine(Tell(inner));
    return 1;
}

void ReportMissingResults()
{
    string[] missed = [.. pictures.NewlyRendered, .. cache.MissingResultKinds];
    if (missed.Length > 0 && !keeps)
        Console.WriteLine($"These results were missing in {kept} and took long to create: {string.Join(", ", missed)}. "
            + "To store them in the repository, run: dotnet run -c Release --project tools/build -- --keep");
}

// Opens a file that only one process can open at a time.
static FileStream WaitForTurn(string path)
{
    while (true)
        try
        {
            return new(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException) when (File.Exists(path))
        {
            Thread.Sleep(100);
        }
}

// For errors in the content, returns only the message. Other errors are bugs, so the stack trace is included.
static string Tell(Exception problem)
{
    for (var cause = problem; cause != null; cause = cause.InnerException)
        if (cause is InvalidDataException or FileNotFoundException)
            return cause.Message;
    return problem.ToString();
}

List<BuiltFile> Make(List<Func<IEnumerable<BuiltFile>>> work)
{
    var made = new ConcurrentBag<BuiltFile>();
    var memoryCleaner = new MemoryCleaner();
    // Each thread needs a lot of memory. Without this limit, .NET would start more threads whenever some of them are waiting.
    var steps = Partitioner.Create(work, EnumerablePartitionerOptions.NoBuffering);
    Parallel.ForEach(steps, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, step =>
    {
        foreach (var product in step())
            made.Add(product);
        memoryCleaner.Collect();
        var count = Interlocked.Increment(ref done);
        if (!Console.IsOutputRedirected)
            Console.Write($"\rContent: {count * 100 / all} %  ");
    });
    memoryCleaner.Collect(maxGrowth: 0);
    if (!Console.IsOutputRedirected)
        Console.Write("\r                \r");
    return [.. made];
}
