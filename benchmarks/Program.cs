using Casolet.Benchmarks;
using Casolet.Library.Tests;

var benchmarks = typeof(IBenchmark).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IBenchmark))).ToList();
if (benchmarks.Find(type => type.Name.Equals(args.FirstOrDefault(), StringComparison.OrdinalIgnoreCase)) is not { } wanted)
{
    Console.Error.WriteLine("Usage: dotnet run -c Release --project benchmarks -- NAME\n"
        + $"Names: {string.Join(", ", benchmarks.Select(type => type.Name))}");
    return 1;
}
using (new TestFolder())
{
    ((IBenchmark)Activator.CreateInstance(wanted)!).Run(args[1..]);
    // Stop the game and its local server before the temporary data folder is deleted, because both may still write into it.
    Architecture.Reset();
    WebClient.Companion?.End();
}
return 0;
