using System.Diagnostics;

namespace Casolet.Benchmarks.Start;

/// <summary>
/// Measures how long players wait at the start, by watching the screen. Needs a screen of 540 × 960 and a program that <c>./play</c> has built:
/// <c>xvfb-run -s "-screen 0 540x960x24" …</c>. Arguments name several programs to compare, each with its own content.
/// </summary>
sealed class GameStart : IBenchmark
{
    const int Rounds = 5, RoundsWithSeveralPrograms = 3;

    /// <summary>Value of the environment variable GLIBC_TUNABLES, as set by <c>./play</c>.</summary>
    public const string GlibcTunables = "glibc.malloc.hugetlb=1";

    static readonly (int X, int Y) middle = (270, 480);
    static readonly (int X, int Y) startButton = (162, 825);
    static readonly (int X, int Y) saveButton = (405, 43);
    static readonly (int X, int Y, int Width) bar = (70, 834, 400);

    readonly X11Screen screen = new();

    sealed record Times(double Picture, double Welcome, double LongestStandstill, double Wardrobe);

    public void Run(string[] arguments)
    {
        var programs = arguments.Length > 0 ? arguments : ["artifacts/play/Casolet"];
        var all = programs.ToDictionary(static program => program, static _ => (First: new List<Times>(), Again: new List<Times>()));
        for (var round = 0; round < (programs.Length > 1 ? RoundsWithSeveralPrograms : Rounds); round++)
            foreach (var (program, (first, again)) in all)
            {
                var player = Path.Combine(Application.PersistentDataPath, "player");
                first.Add(Play(program, player));
                again.Add(Play(program, player));
                Directory.Delete(player, recursive: true);
            }
        foreach (var (program, (first, again)) in all)
        {
            if (all.Count > 1)
                Console.WriteLine(program);
            Print("First start", first);
            Print("Next start", again);
        }
    }

    static void Print(string what, List<Times> all)
    {
        Console.WriteLine($"{what}: first picture after {Median(static one => one.Picture)}, welcome page after {Median(static one => one.Welcome)}, "
            + $"progress bar stuck for {Median(static one => one.LongestStandstill)}, wardrobe opens in {Median(static one => one.Wardrobe)}");

        string Median(Func<Times, double> which) => $"{all.Select(which).Order().ElementAt(all.Count / 2):0.00} s (at most {all.Max(which):0.00})";
    }

    Times Play(string program, string player)
    {
        var start = new ProcessStartInfo(program)
        {
            RedirectStandardError = true,
            Environment = { ["XDG_DATA_HOME"] = player, ["XDG_CACHE_HOME"] = player, ["GLIBC_TUNABLES"] = GlibcTunables },
        };
        var clock = Stopwatch.StartNew();
        using var game = Process.Start(start)!;
        game.BeginErrorReadLine();
        Until(() => screen.Color(middle.X, middle.Y) != 0);
        var picture = clock.Elapsed.TotalSeconds;
        var (moved, stood) = (0.0, 0.0);
        var shown = Array.Empty<uint>();
        Until(() =>
        {
            var (now, time) = (screen.Row(bar.X, bar.Y, bar.Width), clock.Elapsed.TotalSeconds);
            if (!now.SequenceEqual(shown))
                (shown, moved) = (now, time);
            if (IsLike(now[5], 0xF9BE4D))
                stood = Math.Max(stood, time - moved);
            return IsLike(screen.Color(startButton.X, startButton.Y), 0xF29C8A);
        });
        var welcome = clock.Elapsed.TotalSeconds;
        // The page may show its start button before it accepts input.
        Thread.Sleep(1500);
        clock.Restart();
        screen.Click(startButton.X, startButton.Y);
        Until(() => IsLike(screen.Color(saveButton.X, saveButton.Y), 0xF59BAC));
        var wardrobe = clock.Elapsed.TotalSeconds;
        game.Kill();
        game.WaitForExit();
        Until(() => screen.Color(middle.X, middle.Y) == 0);
        return new Times(picture, welcome, stood, wardrobe);
    }

    static void Until(Func<bool> isSo)
    {
        for (var clock = Stopwatch.StartNew(); !isSo(); Thread.Sleep(2))
            if (clock.Elapsed.TotalSeconds > 60)
                throw new TimeoutException("The expected picture didn't appear on the screen within 60 s");
    }

    static bool IsLike(uint a, uint b)
    {
        for (var shift = 0; shift < 24; shift += 8)
            if (Math.Abs((int)(a >> shift & 255) - (int)(b >> shift & 255)) > 8)
                return false;
        return true;
    }
}
