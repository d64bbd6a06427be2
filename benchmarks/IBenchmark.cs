namespace Casolet.Benchmarks;

/// <summary>Measures one thing; the class's name is the name it is started by.</summary>
interface IBenchmark
{
    /// <summary>Prints one figure a line.</summary>
    void Run(string[] arguments);
}
