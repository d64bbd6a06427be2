namespace Casolet.Benchmarks;

/// <summary>Implemented by all benchmarks. They are started by the name of their class.</summary>
interface IBenchmark
{
    /// <summary>Runs the benchmark and prints one result per line. The game uses an empty data folder, which is deleted afterwards.</summary>
    void Run(string[] arguments);
}
