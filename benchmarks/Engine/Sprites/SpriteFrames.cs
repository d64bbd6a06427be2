using System.Diagnostics;
using System.Numerics;
using Casolet.Benchmarks.Start;

namespace Casolet.Benchmarks.Engine.Sprites;

/// <summary>
/// Compares this engine with two others: each draws 20,000 moving sprites of 4 × 4 pixels in a window. This engine uses the same settings as in the
/// game, and the others use their default depth and stencil buffers.
/// </summary>
sealed class SpriteFrames : IBenchmark
{
    const int Rounds = 5;

    static readonly Dictionary<string, Action> engines = new()
    {
        ["Casolet"] = static () => Run(true),
        ["Raylib"] = RaylibSprites.Run,
        ["MonoGame"] = MonoGameSprites.Run,
    };

    public void Run(string[] arguments)
    {
        if (arguments is ["Processor"])
            Run(false);
        else if (arguments.Length > 0)
            engines[arguments[0]]();
        else
            Compare();
    }

    // Each engine runs in a process of its own. They take turns, so that other work on the machine affects all of them equally.
    static void Compare()
    {
        var found = engines.Keys.ToDictionary(name => name, _ => new List<(double Rate, double Time)>());
        for (var round = 0; round < Rounds; round++)
            foreach (var (name, figures) in found)
            {
                var start = new ProcessStartInfo(Environment.ProcessPath!, [nameof(SpriteFrames), name]) { RedirectStandardOutput = true };
                // All engines are faster with the memory settings of the game.
                start.Environment["GLIBC_TUNABLES"] = GameStart.GlibcTunables;
                using var process = Process.Start(start)!;
                var words = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries)[^1].Split(' ');
                process.WaitForExit();
                figures.Add((double.Parse(words[0]), double.Parse(words[4])));
            }
        foreach (var (name, figures) in found)
            Console.WriteLine($"{name}: {Middle(figures, one => one.Rate):0.0} frames per second, "
                + $"{Middle(figures, one => one.Time):0.0} ms of CPU time per frame");

        static double Middle(List<(double Rate, double Time)> figures, Func<(double Rate, double Time), double> part) =>
            figures.Select(part).Order().ElementAt(Rounds / 2);
    }

    /// <param name="draws">If false, OpenGL calls do nothing.</param>
    static void Run(bool draws)
    {
        if (draws)
            Window.Open(new WindowOptions("Sprites", BouncingPositions.Width, BouncingPositions.Height));
        new StageObject("camera").Add<Camera>().Size = BouncingPositions.Height / 200f;
        var places = new BouncingPositions();
        var sprite = new Sprite(new Texture(4, 4, BouncingPositions.Pixels), pivot: Vector2.Zero);
        var objects = new StageObject[BouncingPositions.Count];
        for (var i = 0; i < objects.Length; i++)
        {
            objects[i] = new StageObject("sprite");
            objects[i].Add<SpriteRenderer>().Sprite = sprite;
        }
        var (frames, moving, sorting, drawing) = (0, 0L, 0L, 0L);
        FrameRate.Measure(() =>
        {
            if (draws)
                Window.ProcessEvents();
            places.Move();
            var began = Stopwatch.GetTimestamp();
            for (var i = 0; i < objects.Length; i++)
                objects[i].LocalPosition =
                    new Vector3((places[i].X - BouncingPositions.Width / 2) / 100, (BouncingPositions.Height / 2 - places[i].Y) / 100, 0);
            Stage.Step(1 / 60.0);
            foreach (var thing in objects)
                _ = thing.WorldMatrix;
            var moved = Stopwatch.GetTimestamp();
            DrawOrder.GetSortedRenderers();
            var sorted = Stopwatch.GetTimestamp();
            Window.Draw();
            moving += moved - began;
            sorting += sorted - moved;
            drawing += Stopwatch.GetTimestamp() - sorted;
            frames++;
        });
        Console.Error.WriteLine($"transforms {Each(moving):0.00} ms, sorting {Each(sorting):0.00} ms, drawing {Each(drawing):0.00} ms");
        Window.Close();

        double Each(long ticks) => ticks * 1000.0 / Stopwatch.Frequency / frames;
    }
}
