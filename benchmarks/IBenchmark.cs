namespace Casolet.Benchmarks;

/// <summary>A benchmark. It is started by the name of its class.</summary>
interface IBenchmark
{
    /// <summary>Runs the benchmark and prints one result per line. The player's data folder is empty, and is deleted afterwards.</summary>
    void Run(string[] arguments);
}
