using System.Diagnostics;
using System.Numerics;
using Casolet.Engine;

namespace Casolet.Benchmarks.Engine.Sprites;

/// <summary>20,000 moving pictures of 4 × 4 pixels in a window, drawn by this engine and by two others in turn.</summary>
sealed class SpriteFrames : IBenchmark
{
    const int Rounds = 5;

    static readonly Dictionary<string, Action> engines = new()
    {
        ["Casolet"] = Run,
        ["Raylib"] = RaylibSprites.Run,
        ["MonoGame"] = MonoGameSprites.Run,
    };

    public void Run(string[] arguments)
    {
        if (arguments.Length > 0)
            engines[arguments[0]]();
        else
            Compare();
    }

    // Each in a process of its own, by turns, so that what else the machine does hits all alike.
    static void Compare()
    {
        var rates = engines.Keys.ToDictionary(name => name, _ => new List<double>());
        for (var round = 0; round < Rounds; round++)
            foreach (var (name, found) in rates)
            {
                using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [nameof(SpriteFrames), name]) { RedirectStandardOutput = true })!;
                var lines = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
                process.WaitForExit();
                found.Add(double.Parse(lines[^1].Split(' ')[0]));
            }
        foreach (var (name, found) in rates)
            Console.WriteLine($"{name}: {found.Order().ElementAt(Rounds / 2):0} frames a second");
    }

    static void Run()
    {
        Window.Open(new WindowOptions("Sprites", MovingPlaces.Width, MovingPlaces.Height));
        new StageObject("camera").Add<Camera>().Size = MovingPlaces.Height / 200f;
        var places = new MovingPlaces();
        var sprite = new Sprite(new Texture(4, 4, MovingPlaces.Pixels), pivot: Vector2.Zero);
        var objects = new StageObject[MovingPlaces.Count];
        for (var i = 0; i < objects.Length; i++)
        {
            objects[i] = new StageObject("sprite");
            objects[i].Add<SpriteRenderer>().Sprite = sprite;
        }
        var (frames, moving, sorting, drawing) = (0, 0L, 0L, 0L);
        var rate = FrameRate.Measure(() =>
        {
            Window.TakeEvents();
            places.Move();
            var began = Stopwatch.GetTimestamp();
            for (var i = 0; i < objects.Length; i++)
                objects[i].LocalPosition = new Vector3((places[i].X - MovingPlaces.Width / 2) / 100, (MovingPlaces.Height / 2 - places[i].Y) / 100, 0);
            Stage.Step(1 / 60.0);
            foreach (var thing in objects)
                _ = thing.WorldMatrix;
            var moved = Stopwatch.GetTimestamp();
            DrawOrder.BackToFront();
            var sorted = Stopwatch.GetTimestamp();
            Window.Draw();
            moving += moved - began;
            sorting += sorted - moved;
            drawing += Stopwatch.GetTimestamp() - sorted;
            frames++;
        });
        Console.WriteLine($"transforms {Each(moving):0.00} ms, sorting {Each(sorting):0.00} ms, drawing {Each(drawing):0.00} ms");
        Console.WriteLine($"{rate:0} frames a second");
        Window.Close();

        double Each(long ticks) => ticks * 1000.0 / Stopwatch.Frequency / frames;
    }
}
