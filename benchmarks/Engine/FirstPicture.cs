/*
 * Starts its own executable again with an extra argument, which makes Run take the Show branch in
 * the child: it opens a window and prints a line. The parent times each child until that line
 * arrives and reports the median.
 */
using System.Diagnostics;

namespace Casolet.Benchmarks.Engine;

/// <summary>Measures the time from the start of the process to the first frame on the screen.</summary>
sealed class FirstPicture : IBenchmark
{
    const int Rounds = 7;

    public void Run(string[] arguments)
    {
        if (arguments.Length > 0)
        {
            Show();
            return;
        }
        var times = new List<double>();
        for (var round = 0; round < Rounds; round++)
        {
            var start = new ProcessStartInfo(Environment.ProcessPath!, [nameof(FirstPicture), "Show"]) { RedirectStandardOutput = true };
            var watch = Stopwatch.StartNew();
            using var process = Process.Start(start)!;
            process.StandardOutput.ReadLine();
            times.Add(watch.Elapsed.TotalSeconds);
            // Not part of the measured time, but each child must end before the next starts.
            process.WaitForExit();
        }
        // The seven sorted times have their median at index 7 / 2 = 3.
        Console.WriteLine($"First picture after {times.Order().ElementAt(Rounds / 2):0.00} s");
    }

    static void Show()
    {
        const int width = 270;
        const int height = 480;
        Window.Open(new WindowOptions("First picture") { SplashImage = (width, height, new byte[width * height * 4]) });
        Console.WriteLine("shown");
        Window.Close();
    }
}
