namespace Casolet.Benchmarks;

/// <summary>Measures one thing; the class's name is the name it is started by.</summary>
interface IBenchmark
{
    /// <summary>Prints one figure a line. The player's data folder is empty, and goes with all that is left there.</summary>
    void Run(string[] arguments);
}
